-- Schema of the seed database. The build feeds this file to the sqlite3 shell. Databases and backups that lack one of
-- these tables, columns or indexes get it when they are opened or restored; what is changed in a line here reaches
-- only new ones.
--
-- StudioID holds the studio's name, except where a table says otherwise.
-- Rows made on this device have negative keys until the service confirms them.
-- Times are milliseconds since 1970; 0 means none.
-- Indexes named …Due hold what waits to be sent.

-- Studio and its settings

CREATE TABLE tblstudios (
    StudioID                      INTEGER PRIMARY KEY,  -- the studio's number
    StudioName                    TEXT DEFAULT '',
    StudioDisplayName             TEXT DEFAULT '',
    StudioContactFirst            TEXT DEFAULT '',
    StudioContactLast             TEXT DEFAULT '',
    StudioContactEmail            TEXT DEFAULT '',
    StudioStreet                  TEXT DEFAULT '',
    StudioCity                    TEXT DEFAULT '',
    StudioState                   TEXT DEFAULT '',
    StudioZip                     TEXT DEFAULT '',
    StudioCountry                 TEXT DEFAULT '',
    StudioCountryCode             TEXT DEFAULT '',
    StudioAreaCode                TEXT DEFAULT '',
    StudioPhone                   TEXT DEFAULT '',
    StudioLogo                    TEXT DEFAULT '',
    StudioLanguage                TEXT DEFAULT '',
    StudioTimezone                TEXT DEFAULT '',
    StudioCreated                 TEXT DEFAULT '',
    StudioWebsite                 TEXT DEFAULT '',
    StudioReferal                 TEXT DEFAULT '',
    StudioPin                     TEXT DEFAULT '',
    OptedOutAnnouncements         INTEGER DEFAULT 0,
    OptedOutCriticalAnnouncements INTEGER DEFAULT 0,
    OptedOutThirdPartyEmails      INTEGER DEFAULT 0,
    StudioLastModifiedBy          TEXT DEFAULT '',
    StudioLastModifiedOn          INTEGER DEFAULT 0,
    StudioLastSentSynch           INTEGER DEFAULT 0,
    StudioLastReceivedSynch       INTEGER DEFAULT 0,
    StudioLocalLastModifiedBy     TEXT DEFAULT '',
    StudioLocalLastModifiedOn     INTEGER DEFAULT 0,
    StudioLocalDeletedOn          INTEGER DEFAULT 0
);

CREATE TABLE tblsettings (
    SettingsID                     INTEGER PRIMARY KEY,
    StudioID                       TEXT DEFAULT '',
    SalesTax                       REAL DEFAULT 0,
    IncludeSHInSalesTax            INTEGER DEFAULT 0,
    SalesTaxXML                    TEXT DEFAULT '',
    DefaultPickup                  INTEGER DEFAULT 0,
    BackgroundImage                TEXT DEFAULT '',
    AppointmentReminder            INTEGER DEFAULT 0,
    AppointmentReminderDays        INTEGER DEFAULT 0,
    AppointmentReminderMessage     TEXT DEFAULT '',
    AppointmentReminderSummary     INTEGER DEFAULT 0,
    OnlineGallerySmallLogo         TEXT DEFAULT '',
    OnlineGalleryLogo              TEXT DEFAULT '',
    OnlineGalleryEmail             TEXT DEFAULT '',
    OnlineGalleryBackgroundColor   TEXT DEFAULT '',
    OnlineGalleryWelcome           TEXT DEFAULT '',
    OnlineGalleryBackgroundImage   TEXT DEFAULT '',
    OnlinegalleryAcceptPaymentType TEXT DEFAULT '',
    OnlineGalleryXML               TEXT DEFAULT '',
    ICSExportAllowed               INTEGER DEFAULT 0,
    ICSIdentifier                  TEXT DEFAULT '',
    ShowTaxIDNumber                INTEGER DEFAULT 0,
    TaxIDNumber                    TEXT DEFAULT '',
    ProcessingXML                  TEXT DEFAULT '',
    GeneralXML                     TEXT DEFAULT '',
    EnablePlatform                 INTEGER DEFAULT 0,
    ReceiveMarketingEmails         INTEGER DEFAULT 0,
    CreateWorkflow                 INTEGER DEFAULT 0,
    SettingsLastModifiedBy         TEXT DEFAULT '',
    SettingsLastModifiedOn         INTEGER DEFAULT 0,
    SettingsDeletedOn              INTEGER DEFAULT 0,
    SettingsLastSentSynch          INTEGER DEFAULT 0,
    SettingsLastReceivedSynch      INTEGER DEFAULT 0,
    SettingsLocalLastModifiedBy    TEXT DEFAULT '',
    SettingsLocalLastModifiedOn    INTEGER DEFAULT 0,
    SettingsLocalDeletedOn         INTEGER DEFAULT 0
);

-- Users (clients, prospects and employees), their types and roles

CREATE TABLE tblusers (
    UserID                             INTEGER PRIMARY KEY,
    StudioID                           TEXT DEFAULT '',
    VendorID                           INTEGER DEFAULT 0,
    UserTitle                          TEXT DEFAULT '',
    UserFirst                          TEXT COLLATE NOCASE DEFAULT '',
    UserLast                           TEXT COLLATE NOCASE DEFAULT '',
    UserSuffix                         TEXT DEFAULT '',
    UserBusiness                       TEXT DEFAULT '',
    UserEmail                          TEXT DEFAULT '',
    UserName                           TEXT COLLATE NOCASE DEFAULT '',
    UserPassword                       TEXT DEFAULT '',
    UserImage                          TEXT DEFAULT '',
    UserTypeID                         INTEGER,
    UserType                           TEXT DEFAULT '',
    UserStatus                         INTEGER DEFAULT 0,
    UserPrivate                        INTEGER DEFAULT 0,
    UserArchive                        INTEGER DEFAULT 0,
    UserCreatedBy                      INTEGER DEFAULT 0,
    UserNotes                          TEXT DEFAULT '',
    UserFromOnlineGallery              INTEGER DEFAULT 0,
    UserProspective                    INTEGER DEFAULT 0,
    UserShownInList                    INTEGER DEFAULT 0,
    UserClientNumber                   INTEGER DEFAULT -1,
    UserLeadType                       TEXT DEFAULT '',
    UserLeadDeadline                   INTEGER DEFAULT 0,
    UserUnsubscribedMarketingCampaigns INTEGER DEFAULT 0,
    UserReferredByType                 INTEGER DEFAULT 0,
    UserReferredByID                   INTEGER DEFAULT 0,
    UserReferredByText                 TEXT DEFAULT '',
    UserAgreedTOS                      INTEGER DEFAULT 0,
    UserLastModifiedBy                 TEXT DEFAULT '',
    UserLastModifiedOn                 INTEGER DEFAULT 0,
    UserDeletedOn                      INTEGER DEFAULT 0,
    UserLastSentSynch                  INTEGER DEFAULT 0,
    UserLastReceivedSynch              INTEGER DEFAULT 0,
    UserLocalLastModifiedBy            TEXT DEFAULT '',
    UserLocalLastModifiedOn            INTEGER DEFAULT 0,
    UserLocalDeletedOn                 INTEGER DEFAULT 0,
    SyncUniqueID                       TEXT DEFAULT ''
);
CREATE INDEX idxUsersStudioLast ON tblusers (StudioID, UserLast);
CREATE INDEX idxUsersDue ON tblusers (UserID) WHERE UserLocalLastModifiedOn > UserLastModifiedOn;

CREATE TABLE tblusertypes (
    UserTypeID                  INTEGER PRIMARY KEY,
    StudioID                    TEXT DEFAULT '',
    UserTypeName                TEXT DEFAULT '',
    UserTypeDescription         TEXT DEFAULT '',
    UserTypeLogin               INTEGER DEFAULT 0,
    UserTypeLastModifiedBy      TEXT DEFAULT '',
    UserTypeLastModifiedOn      INTEGER DEFAULT 0,
    UserTypeDeletedOn           INTEGER DEFAULT 0,
    UserTypeLastSentSynch       INTEGER DEFAULT 0,
    UserTypeLastReceivedSynch   INTEGER DEFAULT 0,
    UserTypeLocalLastModifiedBy TEXT DEFAULT '',
    UserTypeLocalLastModifiedOn INTEGER DEFAULT 0,
    UserTypeLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE jtbluserusertype (
    UserID   INTEGER DEFAULT 0,
    UserType TEXT DEFAULT ''
);
CREATE INDEX idxUserUserTypeUser ON jtbluserusertype (UserID);

CREATE TABLE tblroles (
    RoleID                  INTEGER PRIMARY KEY,
    StudioID                TEXT DEFAULT '',
    RoleName                TEXT DEFAULT '',
    RoleDescription         TEXT DEFAULT '',
    RolePermissions         TEXT DEFAULT '',
    RoleLastModifiedBy      TEXT DEFAULT '',
    RoleLastModifiedOn      INTEGER DEFAULT 0,
    RoleDeletedOn           INTEGER DEFAULT 0,
    RoleLastSentSynch       INTEGER DEFAULT 0,
    RoleLastReceivedSynch   INTEGER DEFAULT 0,
    RoleLocalLastModifiedBy TEXT DEFAULT '',
    RoleLocalLastModifiedOn INTEGER DEFAULT 0,
    RoleLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE jtbluserrole (
    UserID INTEGER DEFAULT 0,
    RoleID INTEGER DEFAULT 0
);
CREATE INDEX idxUserRoleUser ON jtbluserrole (UserID);

-- Phones and addresses of users

CREATE TABLE tblphones (
    PhoneID                  INTEGER PRIMARY KEY,
    StudioID                 TEXT DEFAULT '',
    PhoneTypeID              INTEGER,
    PhoneType                TEXT DEFAULT '',
    PhoneCountryCode         TEXT DEFAULT '',
    PhoneAreaCode            TEXT DEFAULT '',
    PhoneRegionalNumber      TEXT DEFAULT '',
    PhoneIsPrimary           INTEGER DEFAULT 0,
    PhoneLastModifiedBy      TEXT DEFAULT '',
    PhoneLastModifiedOn      INTEGER DEFAULT 0,
    PhoneDeletedOn           INTEGER DEFAULT 0,
    PhoneLastSentSynch       INTEGER DEFAULT 0,
    PhoneLastReceivedSynch   INTEGER DEFAULT 0,
    PhoneLocalLastModifiedBy TEXT DEFAULT '',
    PhoneLocalLastModifiedOn INTEGER DEFAULT 0,
    PhoneLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tblphonetypes (
    PhoneTypeID                  INTEGER PRIMARY KEY,
    StudioID                     TEXT DEFAULT '',
    PhoneTypeName                TEXT DEFAULT '',
    PhoneTypeDescription         TEXT DEFAULT '',
    PhoneTypeLastModifiedBy      TEXT DEFAULT '',
    PhoneTypeLastModifiedOn      INTEGER DEFAULT 0,
    PhoneTypeDeletedOn           INTEGER DEFAULT 0,
    PhoneTypeLastSentSynch       INTEGER DEFAULT 0,
    PhoneTypeLastReceivedSynch   INTEGER DEFAULT 0,
    PhoneTypeLocalLastModifiedBy TEXT DEFAULT '',
    PhoneTypeLocalLastModifiedOn INTEGER DEFAULT 0,
    PhoneTypeLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE jtbluserphone (
    UserID  INTEGER DEFAULT 0,
    PhoneID INTEGER DEFAULT 0
);
CREATE INDEX idxUserPhoneUser ON jtbluserphone (UserID);
CREATE INDEX idxUserPhonePhone ON jtbluserphone (PhoneID);

CREATE TABLE tbladdresses (
    AddressID                  INTEGER PRIMARY KEY,
    StudioID                   TEXT DEFAULT '',
    AddressTypeID              INTEGER,
    AddressType                TEXT DEFAULT '',
    AddressStreet              TEXT DEFAULT '',
    AddressCity                TEXT DEFAULT '',
    AddressState               TEXT DEFAULT '',
    AddressZipCode             TEXT DEFAULT '',
    AddressCountry             TEXT DEFAULT '',
    AddressIsPrimary           INTEGER DEFAULT 0,
    AddressLastModifiedBy      TEXT DEFAULT '',
    AddressLastModifiedOn      INTEGER DEFAULT 0,
    AddressDeletedOn           INTEGER DEFAULT 0,
    AddressLastSentSynch       INTEGER DEFAULT 0,
    AddressLastReceivedSynch   INTEGER DEFAULT 0,
    AddressLocalLastModifiedBy TEXT DEFAULT '',
    AddressLocalLastModifiedOn INTEGER DEFAULT 0,
    AddressLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tbladdresstypes (
    AddressTypeID                  INTEGER PRIMARY KEY,
    StudioID                       TEXT DEFAULT '',
    AddressTypeName                TEXT DEFAULT '',
    AddressTypeDescription         TEXT DEFAULT '',
    AddressTypeLastModifiedBy      TEXT DEFAULT '',
    AddressTypeLastModifiedOn      INTEGER DEFAULT 0,
    AddressTypeDeletedOn           INTEGER DEFAULT 0,
    AddressTypeLastSentSynch       INTEGER DEFAULT 0,
    AddressTypeLastReceivedSynch   INTEGER DEFAULT 0,
    AddressTypeLocalLastModifiedBy TEXT DEFAULT '',
    AddressTypeLocalLastModifiedOn INTEGER DEFAULT 0,
    AddressTypeLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE jtbluseraddress (
    UserID               INTEGER DEFAULT 0,
    AddressID            INTEGER DEFAULT 0,
    UserAddressIsPrimary INTEGER DEFAULT 0
);
CREATE INDEX idxUserAddressUser ON jtbluseraddress (UserID);
CREATE INDEX idxUserAddressAddress ON jtbluseraddress (AddressID);

-- Tags, dates, relationships and organizations of users

CREATE TABLE tbltags (
    TagID                  INTEGER PRIMARY KEY,
    StudioID               TEXT DEFAULT '',
    TagType                INTEGER DEFAULT 0,
    TagName                TEXT COLLATE NOCASE DEFAULT '',
    TagDescription         TEXT DEFAULT '',
    TagLastModifiedBy      TEXT DEFAULT '',
    TagLastModifiedOn      INTEGER DEFAULT 0,
    TagDeletedOn           INTEGER DEFAULT 0,
    TagLastSentSynch       INTEGER DEFAULT 0,
    TagLastReceivedSynch   INTEGER DEFAULT 0,
    TagLocalLastModifiedBy TEXT DEFAULT '',
    TagLocalLastModifiedOn INTEGER DEFAULT 0,
    TagLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxTagsStudioName ON tbltags (StudioID, TagName);

CREATE TABLE jtblusertag (
    UserTagID INTEGER PRIMARY KEY,
    StudioID  TEXT DEFAULT '',
    UserID    INTEGER DEFAULT 0,
    TagID     INTEGER DEFAULT 0
);
CREATE INDEX idxUserTagUser ON jtblusertag (UserID);

CREATE TABLE tbldatetypes (
    DateTypeID                  INTEGER PRIMARY KEY,
    StudioID                    TEXT DEFAULT '',
    DateTypeName                TEXT COLLATE NOCASE DEFAULT '',
    DateTypeDescription         TEXT DEFAULT '',
    DateTypeLastModifiedBy      TEXT DEFAULT '',
    DateTypeLastModifiedOn      INTEGER DEFAULT 0,
    DateTypeDeletedOn           INTEGER DEFAULT 0,
    DateTypeLastSentSynch       INTEGER DEFAULT 0,
    DateTypeLastReceivedSynch   INTEGER DEFAULT 0,
    DateTypeLocalLastModifiedBy TEXT DEFAULT '',
    DateTypeLocalLastModifiedOn INTEGER DEFAULT 0,
    DateTypeLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxDateTypesStudioName ON tbldatetypes (StudioID, DateTypeName);

CREATE TABLE jtbluserdate (
    UserDateID        INTEGER PRIMARY KEY,
    StudioID          TEXT DEFAULT '',
    UserID            INTEGER DEFAULT 0,
    DateTypeID        INTEGER DEFAULT 0,
    UserDateTimeStamp INTEGER DEFAULT 0
);
CREATE INDEX idxUserDateUser ON jtbluserdate (UserID);

CREATE TABLE tblrelationshiptypes (
    RelationshipTypeID                  INTEGER PRIMARY KEY,
    StudioID                            TEXT DEFAULT '',
    RelationshipTypeName                TEXT COLLATE NOCASE DEFAULT '',
    RelationshipTypeDescription         TEXT DEFAULT '',
    RelationshipTypeLastModifiedBy      TEXT DEFAULT '',
    RelationshipTypeLastModifiedOn      INTEGER DEFAULT 0,
    RelationshipTypeDeletedOn           INTEGER DEFAULT 0,
    RelationshipTypeLastSentSynch       INTEGER DEFAULT 0,
    RelationshipTypeLastReceivedSynch   INTEGER DEFAULT 0,
    RelationshipTypeLocalLastModifiedBy TEXT DEFAULT '',
    RelationshipTypeLocalLastModifiedOn INTEGER DEFAULT 0,
    RelationshipTypeLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxRelationshipTypesStudioName ON tblrelationshiptypes (StudioID, RelationshipTypeName);

CREATE TABLE jtbluserrelationship (
    UserRelationshipID INTEGER PRIMARY KEY,
    RelationshipTypeID INTEGER DEFAULT 0,
    PrimaryUserID      INTEGER DEFAULT 0,
    SecondaryUserID    INTEGER DEFAULT 0
);
CREATE INDEX idxUserRelationshipPrimary ON jtbluserrelationship (PrimaryUserID);
CREATE INDEX idxUserRelationshipSecondary ON jtbluserrelationship (SecondaryUserID);

CREATE TABLE tblorganizations (
    OrganizationID                  INTEGER PRIMARY KEY,
    StudioID                        TEXT DEFAULT '',
    OrganizationName                TEXT COLLATE NOCASE DEFAULT '',
    OrganizationType                TEXT DEFAULT '',
    OrganizationAddress             TEXT DEFAULT '',
    OrganizationCity                TEXT DEFAULT '',
    OrganizationState               TEXT DEFAULT '',
    OrganizationPostal              TEXT DEFAULT '',
    OrganizationPhone               TEXT DEFAULT '',
    OrganizationFax                 TEXT DEFAULT '',
    OrganizationWebsite             TEXT DEFAULT '',
    OrganizationNotes               TEXT DEFAULT '',
    OrganizationLastModifiedBy      TEXT DEFAULT '',
    OrganizationLastModifiedOn      INTEGER DEFAULT 0,
    OrganizationDeletedOn           INTEGER DEFAULT 0,
    OrganizationLastSentSynch       INTEGER DEFAULT 0,
    OrganizationLastReceivedSynch   INTEGER DEFAULT 0,
    OrganizationLocalLastModifiedBy TEXT DEFAULT '',
    OrganizationLocalLastModifiedOn INTEGER DEFAULT 0,
    OrganizationLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxOrganizationsStudioName ON tblorganizations (StudioID, OrganizationName);

CREATE TABLE tblorganizationtypes (
    OrganizationTypeID                  INTEGER PRIMARY KEY,
    StudioID                            TEXT DEFAULT '',
    OrganizationTypeName                TEXT DEFAULT '',
    OrganizationTypeLastModifiedBy      TEXT DEFAULT '',
    OrganizationTypeLastModifiedOn      INTEGER DEFAULT 0,
    OrganizationTypeDeletedOn           INTEGER DEFAULT 0,
    OrganizationTypeLastSentSynch       INTEGER DEFAULT 0,
    OrganizationTypeLastReceivedSynch   INTEGER DEFAULT 0,
    OrganizationTypeLocalLastModifiedBy TEXT DEFAULT '',
    OrganizationTypeLocalLastModifiedOn INTEGER DEFAULT 0,
    OrganizationTypeLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE jtblorganizationuser (
    OrganizationUserID INTEGER PRIMARY KEY,
    StudioID           TEXT DEFAULT '',
    OrganizationID     INTEGER DEFAULT 0,
    UserID             INTEGER DEFAULT 0,
    UserTitle          TEXT DEFAULT ''
);
CREATE INDEX idxOrganizationUserOrganization ON jtblorganizationuser (OrganizationID);
CREATE INDEX idxOrganizationUserUser ON jtblorganizationuser (UserID);

-- Calendar: sessions, their types, places, equipment and people

CREATE TABLE tblsessions (
    SessionID                  INTEGER PRIMARY KEY,
    SessionNumber              INTEGER DEFAULT 0,
    StudioID                   TEXT DEFAULT '',
    SessionName                TEXT DEFAULT '',
    SessionStartDateTime       INTEGER DEFAULT 0,
    SessionEndDateTime         INTEGER DEFAULT 0,
    SessionNote                TEXT DEFAULT '',
    SessionColor               TEXT DEFAULT '',
    SessionReminder            INTEGER DEFAULT 0,
    MarketingCampaignID        INTEGER DEFAULT 0,
    SessionXML                 TEXT DEFAULT '',
    SessionRecurring           INTEGER DEFAULT 0,
    SessionRRules              TEXT DEFAULT '',
    SessionExRules             TEXT DEFAULT '',
    SessionRDates              TEXT DEFAULT '',
    SessionExDates             TEXT DEFAULT '',
    CanceledBy                 INTEGER DEFAULT 0,
    CanceledOn                 INTEGER DEFAULT 0,
    CanceledReason             TEXT DEFAULT '',
    Confirmed                  INTEGER DEFAULT 0,
    OverrideConflict           INTEGER DEFAULT 0,
    IsCorrupted                INTEGER DEFAULT 0,
    SessionLastModifiedBy      TEXT DEFAULT '',
    SessionLastModifiedOn      INTEGER DEFAULT 0,
    SessionDeletedOn           INTEGER DEFAULT 0,
    SessionLastSentSynch       INTEGER DEFAULT 0,
    SessionLastReceivedSynch   INTEGER DEFAULT 0,
    SessionLocalLastModifiedBy TEXT DEFAULT '',
    SessionLocalLastModifiedOn INTEGER DEFAULT 0,
    SessionLocalDeletedOn      INTEGER DEFAULT 0,
    SyncUniqueID               TEXT DEFAULT ''
);
CREATE INDEX idxSessionsStudioStart ON tblsessions (StudioID, CAST(SessionStartDateTime AS INTEGER));
CREATE INDEX idxSessionsDue ON tblsessions (SessionID) WHERE SessionLocalLastModifiedOn > SessionLastModifiedOn;

CREATE TABLE tblsessiontypes (
    SessionTypeID                  INTEGER PRIMARY KEY,
    StudioID                       TEXT DEFAULT '',
    ParentID                       INTEGER DEFAULT 0,  -- 0 for a primary type
    SessionTypeName                TEXT COLLATE NOCASE DEFAULT '',
    SessionTypeDescription         TEXT DEFAULT '',
    SessionTypeColor               TEXT DEFAULT '',
    DefaultLength                  INTEGER DEFAULT 0,
    SessionTypeLastModifiedBy      TEXT DEFAULT '',
    SessionTypeLastModifiedOn      INTEGER DEFAULT 0,
    SessionTypeDeletedOn           INTEGER DEFAULT 0,
    SessionTypeLastSentSynch       INTEGER DEFAULT 0,
    SessionTypeLastReceivedSynch   INTEGER DEFAULT 0,
    SessionTypeLocalLastModifiedBy TEXT DEFAULT '',
    SessionTypeLocalLastModifiedOn INTEGER DEFAULT 0,
    SessionTypeLocalDeletedOn      INTEGER DEFAULT 0,
    SyncUniqueID                   TEXT DEFAULT ''
);
CREATE INDEX idxSessionTypesStudioName ON tblsessiontypes (StudioID, SessionTypeName);

CREATE TABLE jtblsessionsessiontype (
    SessionSessionTypeID INTEGER PRIMARY KEY,
    SessionID            INTEGER DEFAULT 0,
    SessionTypeID        INTEGER DEFAULT 0
);
CREATE INDEX idxSessionSessionTypeSession ON jtblsessionsessiontype (SessionID);

CREATE TABLE tblequipment (
    EquipmentID                  INTEGER PRIMARY KEY,
    StudioID                     TEXT DEFAULT '',
    EquipmentName                TEXT DEFAULT '',
    EquipmentDescription         TEXT DEFAULT '',
    EquipmentSortOrder           INTEGER DEFAULT 0,
    EquipmentLastModifiedBy      TEXT DEFAULT '',
    EquipmentLastModifiedOn      INTEGER DEFAULT 0,
    EquipmentDeletedOn           INTEGER DEFAULT 0,
    EquipmentLastSentSynch       INTEGER DEFAULT 0,
    EquipmentLastReceivedSynch   INTEGER DEFAULT 0,
    EquipmentLocalLastModifiedBy TEXT DEFAULT '',
    EquipmentLocalLastModifiedOn INTEGER DEFAULT 0,
    EquipmentLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE jtblsessionequipment (
    StudioID              TEXT DEFAULT '',
    SessionID             INTEGER DEFAULT 0,
    EquipmentID           INTEGER DEFAULT 0,
    SessionEquipmentStart INTEGER DEFAULT 0,
    SessionEquipmentEnd   INTEGER DEFAULT 0
);
CREATE INDEX idxSessionEquipmentSession ON jtblsessionequipment (SessionID);

CREATE TABLE tbllocations (
    LocationID                  INTEGER PRIMARY KEY,
    StudioID                    TEXT DEFAULT '',
    LocationName                TEXT DEFAULT '',
    LocationAddress             TEXT DEFAULT '',
    LocationPhone               TEXT DEFAULT '',
    LocationType                TEXT DEFAULT '',
    LocationSortOrder           INTEGER DEFAULT 0,
    LocationLastModifiedBy      TEXT DEFAULT '',
    LocationLastModifiedOn      INTEGER DEFAULT 0,
    LocationDeletedOn           INTEGER DEFAULT 0,
    LocationLastSentSynch       INTEGER DEFAULT 0,
    LocationLastReceivedSynch   INTEGER DEFAULT 0,
    LocationLocalLastModifiedBy TEXT DEFAULT '',
    LocationLocalLastModifiedOn INTEGER DEFAULT 0,
    LocationLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE jtblsessionlocation (
    StudioID             TEXT DEFAULT '',
    SessionID            INTEGER DEFAULT 0,
    LocationID           INTEGER DEFAULT 0,
    SessionLocationStart INTEGER DEFAULT 0,
    SessionLocationEnd   INTEGER DEFAULT 0
);
CREATE INDEX idxSessionLocationSession ON jtblsessionlocation (SessionID);

CREATE TABLE jtblsessionuser (
    SessionID  INTEGER DEFAULT 0,
    UserID     INTEGER DEFAULT 0,
    UserTypeID INTEGER
);
CREATE INDEX idxSessionUserSession ON jtblsessionuser (SessionID);

CREATE TABLE jtblsessionphotographer (
    StudioID                 TEXT DEFAULT '',
    SessionID                INTEGER DEFAULT 0,
    UserID                   INTEGER DEFAULT 0,
    SessionPhotographerStart INTEGER DEFAULT 0,
    SessionPhotographerEnd   INTEGER DEFAULT 0
);
CREATE INDEX idxSessionPhotographerSession ON jtblsessionphotographer (SessionID);

CREATE TABLE jtblsessionassistant (
    StudioID              TEXT DEFAULT '',
    SessionID             INTEGER DEFAULT 0,
    UserID                INTEGER DEFAULT 0,
    SessionAssistantStart INTEGER DEFAULT 0,
    SessionAssistantEnd   INTEGER DEFAULT 0
);
CREATE INDEX idxSessionAssistantSession ON jtblsessionassistant (SessionID);

-- Each list is a text of comma-joined IDs.
CREATE TABLE tblcalendarfilters (
    CalendarFilterID                  INTEGER PRIMARY KEY,
    StudioID                          TEXT DEFAULT '',
    CalendarFilterName                TEXT COLLATE NOCASE DEFAULT '',
    CalendarFilterSessionTypes        TEXT DEFAULT '',
    CalendarFilterPhotographers       TEXT DEFAULT '',
    CalendarFilterAssistants          TEXT DEFAULT '',
    CalendarFilterEquipment           TEXT DEFAULT '',
    CalendarFilterLocations           TEXT DEFAULT '',
    CalendarFilterLastModifiedBy      TEXT DEFAULT '',
    CalendarFilterLastModifiedOn      INTEGER DEFAULT 0,
    CalendarFilterDeletedOn           INTEGER DEFAULT 0,
    CalendarFilterLastSentSynch       INTEGER DEFAULT 0,
    CalendarFilterLastReceivedSynch   INTEGER DEFAULT 0,
    CalendarFilterLocalLastModifiedBy TEXT DEFAULT '',
    CalendarFilterLocalLastModifiedOn INTEGER DEFAULT 0,
    CalendarFilterLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxCalendarFiltersStudioName ON tblcalendarfilters (StudioID, CalendarFilterName);

-- Projects, tasks, pipelines and time cards

CREATE TABLE tbltasks (
    TaskID                  INTEGER PRIMARY KEY,
    StudioID                TEXT DEFAULT '',
    TaskParentID            INTEGER DEFAULT 0,  -- 0 for a project
    TaskName                TEXT COLLATE NOCASE DEFAULT '',
    TaskDescription         TEXT DEFAULT '',
    TaskCreatedBy           INTEGER DEFAULT 0,
    TaskCreatedDate         INTEGER DEFAULT 0,
    TaskDueDate             INTEGER DEFAULT '',  -- '' for none
    TaskCompletedOn         INTEGER DEFAULT '',  -- '' while open
    TaskPriority            INTEGER DEFAULT 0,
    TaskIsTemplate          INTEGER DEFAULT 0,
    TaskIsPrivate           INTEGER DEFAULT 0,
    SessionID               INTEGER DEFAULT 0,
    UserID                  INTEGER DEFAULT 0,
    EmployeeID              INTEGER DEFAULT 0,
    InvoiceID               INTEGER DEFAULT 0,
    InvoiceProductID        INTEGER DEFAULT 0,
    WorkflowID              INTEGER DEFAULT 0,
    WorkflowIndex           INTEGER DEFAULT 0,
    TaskAlertFired          INTEGER DEFAULT 0,
    TaskTemplateGroup       VARCHAR(255),
    TaskLastModifiedBy      TEXT DEFAULT '',
    TaskLastModifiedOn      INTEGER DEFAULT 0,
    TaskDeletedOn           INTEGER DEFAULT 0,
    TaskLastSentSynch       INTEGER DEFAULT 0,
    TaskLastReceivedSynch   INTEGER DEFAULT 0,
    TaskLocalLastModifiedBy TEXT DEFAULT '',
    TaskLocalLastModifiedOn INTEGER DEFAULT 0,
    TaskLocalDeletedOn      INTEGER DEFAULT 0,
    SyncUniqueID            TEXT DEFAULT ''
);
CREATE INDEX idxTasksStudioParent ON tbltasks (StudioID, TaskParentID);
CREATE INDEX idxTasksStudioOpen ON tbltasks (StudioID, TaskCompletedOn, TaskPriority);

CREATE TABLE jtbltasksession (
    TaskID    INTEGER DEFAULT 0,
    SessionID INTEGER DEFAULT 0
);
CREATE INDEX idxTaskSessionTask ON jtbltasksession (TaskID);
CREATE INDEX idxTaskSessionSession ON jtbltasksession (SessionID);

CREATE TABLE tblworkflowcategories (
    WorkflowCategoryID                  INTEGER PRIMARY KEY,
    StudioID                            TEXT DEFAULT '',
    WorkflowCategoryParentID            INTEGER DEFAULT 0,  -- 0 for a pipeline, else the pipeline of this stage
    WorkflowCategoryName                TEXT COLLATE NOCASE DEFAULT '',
    WorkflowCategoryPriority            INTEGER DEFAULT 0,
    PipelineDefault                     INTEGER DEFAULT 0,
    PipelineType                        TEXT DEFAULT '',
    PipelineXML                         TEXT DEFAULT '',
    WorkflowCategoryLastModifiedBy      TEXT DEFAULT '',
    WorkflowCategoryLastModifiedOn      INTEGER DEFAULT 0,
    WorkflowCategoryDeletedOn           INTEGER DEFAULT 0,
    WorkflowCategoryLastSentSynch       INTEGER DEFAULT 0,
    WorkflowCategoryLastReceivedSynch   INTEGER DEFAULT 0,
    WorkflowCategoryLocalLastModifiedBy TEXT DEFAULT '',
    WorkflowCategoryLocalLastModifiedOn INTEGER DEFAULT 0,
    WorkflowCategoryLocalDeletedOn      INTEGER DEFAULT 0,
    SyncUniqueID                        TEXT DEFAULT ''
);
CREATE INDEX idxWorkflowCategoriesParent ON tblworkflowcategories (StudioID, WorkflowCategoryParentID, WorkflowCategoryPriority);

CREATE TABLE tblworkflow (
    WorkflowID                  INTEGER PRIMARY KEY,
    StudioID                    TEXT DEFAULT '',
    WorkflowParentID            INTEGER DEFAULT 0,
    WorkflowName                TEXT DEFAULT '',
    WorkflowDescription         TEXT DEFAULT '',
    WorkflowCreatedBy           INTEGER DEFAULT 0,
    WorkflowCreatedDate         INTEGER DEFAULT 0,
    WorkflowDueDate             INTEGER DEFAULT 0,
    WorkflowCompletedOn         INTEGER DEFAULT 0,
    WorkflowPriority            INTEGER DEFAULT 0,
    WorkflowPercentageCompleted REAL DEFAULT 0,
    WorkflowCategoryID          INTEGER DEFAULT 0,
    WorkflowIndex               INTEGER DEFAULT 0,
    WorkflowVisibilityIndex     INTEGER DEFAULT 0,
    WorkflowOrderStatus         INTEGER DEFAULT 0,
    EmployeeID                  INTEGER DEFAULT 0,
    InvoiceID                   INTEGER DEFAULT 0,
    InvoiceProductID            INTEGER DEFAULT 0,
    WorkflowLastModifiedBy      TEXT DEFAULT '',
    WorkflowLastModifiedOn      INTEGER DEFAULT 0,
    WorkflowDeletedOn           INTEGER DEFAULT 0,
    WorkflowLastSentSynch       INTEGER DEFAULT 0,
    WorkflowLastReceivedSynch   INTEGER DEFAULT 0,
    WorkflowLocalLastModifiedBy TEXT DEFAULT '',
    WorkflowLocalLastModifiedOn INTEGER DEFAULT 0,
    WorkflowLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tbltimecards (
    TimeCardID                  INTEGER PRIMARY KEY,
    StudioID                    TEXT DEFAULT '',
    UserID                      INTEGER DEFAULT 0,
    PayPeriodID                 INTEGER DEFAULT 0,
    TimeCardIn                  INTEGER DEFAULT 0,
    TimeCardOut                 INTEGER DEFAULT 0,
    TimeCardNotes               TEXT DEFAULT '',
    WorkflowID                  INTEGER DEFAULT 0,
    SessionID                   INTEGER DEFAULT 0,
    Billable                    INTEGER DEFAULT 0,
    TimeTracking                INTEGER DEFAULT 0,
    TimeCardLastModifiedBy      TEXT DEFAULT '',
    TimeCardLastModifiedOn      INTEGER DEFAULT 0,
    TimeCardDeletedOn           INTEGER DEFAULT 0,
    TimeCardLastSentSynch       INTEGER DEFAULT 0,
    TimeCardLastReceivedSynch   INTEGER DEFAULT 0,
    TimeCardLocalLastModifiedBy TEXT DEFAULT '',
    TimeCardLocalLastModifiedOn INTEGER DEFAULT 0,
    TimeCardLocalDeletedOn      INTEGER DEFAULT 0,
    SyncUniqueID                TEXT DEFAULT ''
);

CREATE TABLE jtbltimecardproject (
    TimeCardID INTEGER DEFAULT 0,
    ProjectID  INTEGER DEFAULT 0
);
CREATE INDEX idxTimeCardProjectTimeCard ON jtbltimecardproject (TimeCardID);

-- Catalogue: products, services, packages, price lists and vendors

CREATE TABLE tblproducts (
    ProductID                  INTEGER PRIMARY KEY,
    StudioID                   TEXT DEFAULT '',
    ProductTypeName            TEXT DEFAULT '',  -- 'Photo', 'Session' or 'Package'
    ProductCode                TEXT DEFAULT '',
    ProductName                TEXT COLLATE NOCASE DEFAULT '',
    ProductDescription         TEXT DEFAULT '',
    ProductPrice               REAL DEFAULT 0,
    ProductCost                REAL DEFAULT 0,
    ProductCostIsFixed         INTEGER DEFAULT 0,
    ProductOnlineGallery       INTEGER DEFAULT 0,
    ProductTaxStatus           INTEGER DEFAULT 0,
    ProductWidth               REAL DEFAULT 0,
    ProductHeight              REAL DEFAULT 0,
    ProductIsFrame             INTEGER DEFAULT 0,
    ProductImageUrl            TEXT DEFAULT '',
    PackageTotalPoses          INTEGER DEFAULT 0,
    DefaultWorkflowID          INTEGER DEFAULT 0,
    TrackInventory             INTEGER DEFAULT 0,
    TotalInStock               INTEGER DEFAULT 0,
    ReorderPoint               INTEGER DEFAULT 0,
    Archived                   INTEGER DEFAULT 0,
    ProductLastModifiedBy      TEXT DEFAULT '',
    ProductLastModifiedOn      INTEGER DEFAULT 0,
    ProductDeletedOn           INTEGER DEFAULT 0,
    ProductLastSentSynch       INTEGER DEFAULT 0,
    ProductLastReceivedSynch   INTEGER DEFAULT 0,
    ProductLocalLastModifiedBy TEXT DEFAULT '',
    ProductLocalLastModifiedOn INTEGER DEFAULT 0,
    ProductLocalDeletedOn      INTEGER DEFAULT 0,
    SyncUniqueID               TEXT DEFAULT ''
);
CREATE INDEX idxProductsStudioName ON tblproducts (StudioID, ProductName);

CREATE TABLE jtblpackageproduct (
    PackageProductID       INTEGER PRIMARY KEY,
    PackageID              INTEGER DEFAULT 0,
    ProductID              INTEGER DEFAULT 0,
    PackageProductQuantity INTEGER DEFAULT 0,
    PackageProductPriority INTEGER DEFAULT 0
);
CREATE INDEX idxPackageProductPackage ON jtblpackageproduct (PackageID);

CREATE TABLE tblproductlists (
    ProductListID                  INTEGER PRIMARY KEY,
    StudioID                       TEXT DEFAULT '',
    ProductListName                TEXT COLLATE NOCASE DEFAULT '',
    ProductListPriority            INTEGER DEFAULT 0,
    ProductListLastModifiedBy      TEXT DEFAULT '',
    ProductListLastModifiedOn      INTEGER DEFAULT 0,
    ProductListDeletedOn           INTEGER DEFAULT 0,
    ProductListLastSentSynch       INTEGER DEFAULT 0,
    ProductListLastReceivedSynch   INTEGER DEFAULT 0,
    ProductListLocalLastModifiedBy TEXT DEFAULT '',
    ProductListLocalLastModifiedOn INTEGER DEFAULT 0,
    ProductListLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxProductListsStudioName ON tblproductlists (StudioID, ProductListName);

CREATE TABLE jtblproductlistproduct (
    ProductListProductID INTEGER PRIMARY KEY,
    ProductListID        INTEGER DEFAULT 0,
    ProductID            INTEGER DEFAULT 0,
    ProductListPrice     REAL DEFAULT 0,
    ProductListCost      REAL DEFAULT 0,
    ProductListPriority  INTEGER DEFAULT 0
);
CREATE INDEX idxProductListProductList ON jtblproductlistproduct (ProductListID);

CREATE TABLE tblvendors (
    VendorID                  INTEGER PRIMARY KEY,
    StudioID                  TEXT DEFAULT '',
    VendorTypeID              INTEGER DEFAULT 0,
    VendorName                TEXT DEFAULT '',
    VendorAddress             TEXT DEFAULT '',
    VendorCity                TEXT DEFAULT '',
    VendorState               TEXT DEFAULT '',
    VendorPostal              TEXT DEFAULT '',
    VendorPhone               TEXT DEFAULT '',
    VendorFax                 TEXT DEFAULT '',
    VendorWebsite             TEXT DEFAULT '',
    VendorNotes               TEXT DEFAULT '',
    VendorXML                 TEXT DEFAULT '',
    VendorLastModifiedBy      TEXT DEFAULT '',
    VendorLastModifiedOn      INTEGER DEFAULT 0,
    VendorDeletedOn           INTEGER DEFAULT 0,
    VendorLastSentSynch       INTEGER DEFAULT 0,
    VendorLastReceivedSynch   INTEGER DEFAULT 0,
    VendorLocalLastModifiedBy TEXT DEFAULT '',
    VendorLocalLastModifiedOn INTEGER DEFAULT 0,
    VendorLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tblvendortypes (
    VendorTypeID                  INTEGER PRIMARY KEY,
    StudioID                      TEXT DEFAULT '',
    VendorTypeName                TEXT DEFAULT '',
    VendorTypeLastModifiedBy      TEXT DEFAULT '',
    VendorTypeLastModifiedOn      INTEGER DEFAULT 0,
    VendorTypeDeletedOn           INTEGER DEFAULT 0,
    VendorTypeLastSentSynch       INTEGER DEFAULT 0,
    VendorTypeLastReceivedSynch   INTEGER DEFAULT 0,
    VendorTypeLocalLastModifiedBy TEXT DEFAULT '',
    VendorTypeLocalLastModifiedOn INTEGER DEFAULT 0,
    VendorTypeLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tblvendorproducts (
    VendorProductID                  INTEGER PRIMARY KEY,
    StudioID                         TEXT DEFAULT '',
    VendorID                         INTEGER DEFAULT 0,
    VendorProductName                TEXT DEFAULT '',
    VendorProductDescription         TEXT DEFAULT '',
    VendorProductPrice               REAL DEFAULT 0,
    VendorProductLastModifiedBy      TEXT DEFAULT '',
    VendorProductLastModifiedOn      INTEGER DEFAULT 0,
    VendorProductDeletedOn           INTEGER DEFAULT 0,
    VendorProductLastSentSynch       INTEGER DEFAULT 0,
    VendorProductLastReceivedSynch   INTEGER DEFAULT 0,
    VendorProductLocalLastModifiedBy TEXT DEFAULT '',
    VendorProductLocalLastModifiedOn INTEGER DEFAULT 0,
    VendorProductLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE jtblproductvendorproduct (
    ProductID INTEGER DEFAULT 0
);

-- Invoices and estimates

CREATE TABLE tblinvoices (
    InvoiceID                  INTEGER PRIMARY KEY,
    InvoiceNumber              INTEGER DEFAULT 0,
    StudioID                   TEXT DEFAULT '',
    CustomerID                 INTEGER DEFAULT 0,
    OrderDate                  INTEGER DEFAULT 0,
    DueDate                    INTEGER DEFAULT 0,
    InvoiceTotal               REAL DEFAULT 0,
    InvoiceDiscount            REAL DEFAULT 0,
    InvoiceDiscountType        TEXT DEFAULT '',
    InvoiceShipping            REAL DEFAULT 0,
    InvoiceSalesTax            REAL DEFAULT 0,
    InvoiceNote                TEXT DEFAULT '',
    InvoiceInternalNote        TEXT DEFAULT '',
    InvoiceAlbumName           TEXT DEFAULT '',
    InvoiceSalesGallery        TEXT DEFAULT '',
    InvoiceIncludeDueDate      INTEGER DEFAULT 0,
    InvoiceFromOnlineGallery   INTEGER DEFAULT 0,
    InvoiceDueDateSessionID    INTEGER DEFAULT 0,
    FirstTaxName               TEXT DEFAULT '',
    FirstTaxValue              REAL DEFAULT 0,
    SecondTaxName              TEXT DEFAULT '',
    SecondTaxValue             REAL DEFAULT 0,
    ThirdTaxName               TEXT DEFAULT '',
    ThirdTaxValue              REAL DEFAULT 0,
    PiggyFirstSecond           INTEGER DEFAULT 0,
    PiggySecondThird           INTEGER DEFAULT 0,
    InvoiceCompleted           INTEGER DEFAULT 0,
    InvoiceIsEstimate          INTEGER DEFAULT 0,
    InvoiceLastModifiedBy      TEXT DEFAULT '',
    InvoiceLastModifiedOn      INTEGER DEFAULT 0,
    InvoiceDeletedOn           INTEGER DEFAULT 0,
    InvoiceLastSentSynch       INTEGER DEFAULT 0,
    InvoiceLastReceivedSynch   INTEGER DEFAULT 0,
    InvoiceLocalLastModifiedBy TEXT DEFAULT '',
    InvoiceLocalLastModifiedOn INTEGER DEFAULT 0,
    InvoiceLocalDeletedOn      INTEGER DEFAULT 0,
    SyncUniqueID               TEXT DEFAULT ''
);
CREATE INDEX idxInvoicesStudioOrderDate ON tblinvoices (StudioID, InvoiceIsEstimate, CAST(OrderDate AS INTEGER));
CREATE INDEX idxInvoicesCustomer ON tblinvoices (CustomerID);
CREATE INDEX idxInvoicesDue ON tblinvoices (InvoiceID) WHERE InvoiceLocalLastModifiedOn > InvoiceLastModifiedOn;

-- The lines of an invoice. They keep their own copy of the product's texts and prices.
CREATE TABLE jtblinvoiceproduct (
    InvoiceProductID                  INTEGER PRIMARY KEY,
    InvoiceID                         INTEGER DEFAULT 0,
    PackageID                         INTEGER DEFAULT 0,
    PackageName                       TEXT DEFAULT '',
    ProductID                         INTEGER DEFAULT 0,
    PhotoID                           INTEGER DEFAULT 0,
    Quantity                          REAL DEFAULT 0,
    ProductName                       TEXT DEFAULT '',
    ProductDescription                TEXT DEFAULT '',
    ProductPrice                      REAL DEFAULT 0,
    ProductCost                       REAL DEFAULT 0,
    ImageNum                          TEXT DEFAULT '',
    InvoiceProductNote                TEXT DEFAULT '',
    ProductIsFrame                    INTEGER DEFAULT 0,
    InvoiceProductThumbnailURL        TEXT DEFAULT '',
    InvoiceProductPhotoURL            TEXT DEFAULT '',
    ProductTaxStatus                  INTEGER DEFAULT 0,
    ProductWidth                      REAL DEFAULT 0,
    ProductHeight                     REAL DEFAULT 0,
    InvoiceProductParentID            INTEGER DEFAULT 0,
    InvoiceOrder                      INTEGER DEFAULT 0,
    Taxes                             TEXT DEFAULT '',
    DiscountAmount                    REAL DEFAULT 0,
    DiscountType                      INTEGER DEFAULT 0,
    DiscountApplied                   INTEGER DEFAULT 0,
    InvoiceProductLastModifiedBy      TEXT DEFAULT '',
    InvoiceProductLastModifiedOn      INTEGER DEFAULT 0,
    InvoiceProductDeletedOn           INTEGER DEFAULT 0,
    InvoiceProductLastSentSynch       INTEGER DEFAULT 0,
    InvoiceProductLastReceivedSynch   INTEGER DEFAULT 0,
    InvoiceProductLocalLastModifiedBy TEXT DEFAULT '',
    InvoiceProductLocalLastModifiedOn INTEGER DEFAULT 0,
    InvoiceProductLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxInvoiceProductInvoice ON jtblinvoiceproduct (InvoiceID);

CREATE TABLE jtblinvoicesession (
    InvoiceID INTEGER DEFAULT 0,
    SessionID INTEGER DEFAULT 0
);
CREATE INDEX idxInvoiceSessionInvoice ON jtblinvoicesession (InvoiceID);
CREATE INDEX idxInvoiceSessionSession ON jtblinvoicesession (SessionID);

CREATE TABLE jtblinvoiceuser (
    InvoiceID INTEGER DEFAULT 0,
    UserID    INTEGER DEFAULT 0
);
CREATE INDEX idxInvoiceUserInvoice ON jtblinvoiceuser (InvoiceID);
CREATE INDEX idxInvoiceUserUser ON jtblinvoiceuser (UserID);

CREATE TABLE tbltaxprofiles (
    TaxProfileID                  INTEGER PRIMARY KEY,
    StudioID                      TEXT DEFAULT '',
    TaxProfileName                TEXT DEFAULT '',
    TaxProfileDescription         TEXT DEFAULT '',
    FirstTaxName                  TEXT DEFAULT '',
    FirstTaxValue                 REAL DEFAULT 0,
    SecondTaxName                 TEXT DEFAULT '',
    SecondTaxValue                REAL DEFAULT 0,
    ThirdTaxName                  TEXT DEFAULT '',
    ThirdTaxValue                 REAL DEFAULT 0,
    TaxProfileLastModifiedBy      TEXT DEFAULT '',
    TaxProfileLastModifiedOn      INTEGER DEFAULT 0,
    TaxProfileDeletedOn           INTEGER DEFAULT 0,
    TaxProfileLastSentSynch       INTEGER DEFAULT 0,
    TaxProfileLastReceivedSynch   INTEGER DEFAULT 0,
    TaxProfileLocalLastModifiedBy TEXT DEFAULT '',
    TaxProfileLocalLastModifiedOn INTEGER DEFAULT 0,
    TaxProfileLocalDeletedOn      INTEGER DEFAULT 0
);

-- Bookkeeping

-- Row readers look the service's modification time up as LedgerEntrylastModifiedOn: keep the small l.
CREATE TABLE tblledgerentries (
    LedgerEntryID                  INTEGER PRIMARY KEY,
    StudioID                       TEXT DEFAULT '',
    LedgerEntryDateOccurred        INTEGER DEFAULT 0,
    LedgerEntryIsRevenue           INTEGER DEFAULT 0,
    LedgerEntryTypeID              INTEGER DEFAULT 0,
    LedgerEntryType                TEXT DEFAULT '',
    LedgerCategoryID               INTEGER DEFAULT 0,
    AccountID                      INTEGER DEFAULT 0,
    PersonID                       INTEGER DEFAULT 0,
    PersonOther                    TEXT DEFAULT '',
    InvoiceID                      INTEGER DEFAULT 0,
    LedgerEntryForInvoice          INTEGER DEFAULT 0,
    LedgerEntryAmount              REAL DEFAULT 0,
    LedgerEntryQuantity            REAL DEFAULT 0,
    LedgerEntryCheckNumber         TEXT DEFAULT '',
    LedgerEntryCreditCardType      TEXT DEFAULT '',
    LedgerEntryNote                TEXT DEFAULT '',
    LedgerEntryReconciled          INTEGER DEFAULT 0,
    LedgerEntryIsSplit             INTEGER DEFAULT 0,
    LedgerEntryParentID            INTEGER DEFAULT 0,
    LedgerEntryReceived            INTEGER DEFAULT 0,
    LedgerEntryUncollectable       INTEGER DEFAULT 0,
    LedgerEntryStatus              INTEGER DEFAULT 0,
    IsPaymentPlan                  INTEGER DEFAULT 0,
    PaymentPlanDeadline            BIGINT DEFAULT 0,
    PaymentPlanNotifiedOn          BIGINT DEFAULT 0,
    LedgerEntryLastModifiedBy      TEXT DEFAULT '',
    LedgerEntrylastModifiedOn      INTEGER DEFAULT 0,
    LedgerEntryDeletedOn           INTEGER DEFAULT 0,
    LedgerEntryLastSentSynch       INTEGER DEFAULT 0,
    LedgerEntryLastReceivedSynch   INTEGER DEFAULT 0,
    LedgerEntryLocalLastModifiedBy TEXT DEFAULT '',
    LedgerEntryLocalLastModifiedOn INTEGER DEFAULT 0,
    LedgerEntryLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxLedgerEntriesStudioDate ON tblledgerentries (StudioID, CAST(LedgerEntryDateOccurred AS INTEGER));
CREATE INDEX idxLedgerEntriesInvoice ON tblledgerentries (InvoiceID);
CREATE INDEX idxLedgerEntriesDue ON tblledgerentries (LedgerEntryID) WHERE LedgerEntryLocalLastModifiedOn > LedgerEntryLastModifiedOn;

CREATE TABLE tblledgerentrytypes (
    LedgerEntryTypeID                  INTEGER PRIMARY KEY,
    StudioID                           TEXT DEFAULT '',
    LedgerEntryTypeName                TEXT DEFAULT '',
    LedgerEntryTypeDescription         TEXT DEFAULT '',
    LedgerEntryTypeLastModifiedBy      TEXT DEFAULT '',
    LedgerEntryTypeLastModifiedOn      INTEGER DEFAULT 0,
    LedgerEntryTypeDeletedOn           INTEGER DEFAULT 0,
    LedgerEntryTypeLastSentSynch       INTEGER DEFAULT 0,
    LedgerEntryTypeLastReceivedSynch   INTEGER DEFAULT 0,
    LedgerEntryTypeLocalLastModifiedBy TEXT DEFAULT '',
    LedgerEntryTypeLocalLastModifiedOn INTEGER DEFAULT 0,
    LedgerEntryTypeLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tblledgercategories (
    LedgerCategoryID                  INTEGER PRIMARY KEY,
    StudioID                          TEXT DEFAULT '',
    MetaLedgerCategoryID              INTEGER DEFAULT 0,
    LedgerCategoryName                TEXT COLLATE NOCASE DEFAULT '',
    LedgerCategoryDescription         TEXT DEFAULT '',
    LedgerCategoryIsRevenue           INTEGER DEFAULT 0,
    LedgerCategoryIsDefaultPayment    INTEGER DEFAULT 0,
    LedgerCategoryIsIncludedInCost    INTEGER DEFAULT 0,
    LedgerCategoryLastModifiedBy      TEXT DEFAULT '',
    LedgerCategoryLastModifiedOn      INTEGER DEFAULT 0,
    LedgerCategoryDeletedOn           INTEGER DEFAULT 0,
    LedgerCategoryLastSentSynch       INTEGER DEFAULT 0,
    LedgerCategoryLastReceivedSynch   INTEGER DEFAULT 0,
    LedgerCategoryLocalLastModifiedBy TEXT DEFAULT '',
    LedgerCategoryLocalLastModifiedOn INTEGER DEFAULT 0,
    LedgerCategoryLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxLedgerCategoriesStudioName ON tblledgercategories (StudioID, LedgerCategoryName);

CREATE TABLE tblmetaledgercategories (
    MetaLedgerCategoryID                  INTEGER PRIMARY KEY,
    StudioID                              TEXT DEFAULT '',
    MetaLedgerCategoryName                TEXT DEFAULT '',
    MetaLedgerCategoryIsExpense           INTEGER DEFAULT 0,
    MetaLedgerCategoryLastModifiedBy      TEXT DEFAULT '',
    MetaLedgerCategoryLastModifiedOn      INTEGER DEFAULT 0,
    MetaLedgerCategoryDeletedOn           INTEGER DEFAULT 0,
    MetaLedgerCategoryLastSentSynch       INTEGER DEFAULT 0,
    MetaLedgerCategoryLastReceivedSynch   INTEGER DEFAULT 0,
    MetaLedgerCategoryLocalLastModifiedBy TEXT DEFAULT '',
    MetaLedgerCategoryLocalLastModifiedOn INTEGER DEFAULT 0,
    MetaLedgerCategoryLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tblledgerpersons (
    LedgerPersonID                  INTEGER PRIMARY KEY,
    StudioID                        TEXT DEFAULT '',
    UserID                          INTEGER DEFAULT 0,
    LedgerPersonName                TEXT DEFAULT '',
    LedgerPersonIsExpense           INTEGER DEFAULT 0,
    LedgerPersonIsRevenue           INTEGER DEFAULT 0,
    LedgerPersonIsCustomer          INTEGER DEFAULT 0,
    LedgerPersonLastModifiedBy      TEXT DEFAULT '',
    LedgerPersonLastModifiedOn      INTEGER DEFAULT 0,
    LedgerPersonDeletedOn           INTEGER DEFAULT 0,
    LedgerPersonLastSentSynch       INTEGER DEFAULT 0,
    LedgerPersonLastReceivedSynch   INTEGER DEFAULT 0,
    LedgerPersonLocalLastModifiedBy TEXT DEFAULT '',
    LedgerPersonLocalLastModifiedOn INTEGER DEFAULT 0,
    LedgerPersonLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxLedgerPersonsUser ON tblledgerpersons (UserID);

CREATE TABLE tblaccounts (
    AccountID                  INTEGER PRIMARY KEY,
    StudioID                   TEXT DEFAULT '',
    AccountName                TEXT COLLATE NOCASE DEFAULT '',
    AccountType                TEXT DEFAULT '',
    AccountDescription         TEXT DEFAULT '',
    AccountIsDefaultPayment    INTEGER DEFAULT 0,
    AccountStartingBalance     REAL DEFAULT 0,
    AccountLastModifiedBy      TEXT DEFAULT '',
    AccountLastModifiedOn      INTEGER DEFAULT 0,
    AccountDeletedOn           INTEGER DEFAULT 0,
    AccountLastSentSynch       INTEGER DEFAULT 0,
    AccountLastReceivedSynch   INTEGER DEFAULT 0,
    AccountLocalLastModifiedBy TEXT DEFAULT '',
    AccountLocalLastModifiedOn INTEGER DEFAULT 0,
    AccountLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxAccountsStudioName ON tblaccounts (StudioID, AccountName);

-- Mail and marketing

CREATE TABLE tblemailmessages (
    EmailMessageID      INTEGER PRIMARY KEY,
    StudioID            TEXT DEFAULT '',
    EmailAccountID      INTEGER DEFAULT 0,
    UserID              INTEGER DEFAULT 0,
    InvoiceID           INTEGER DEFAULT 0,
    LedgerEntryID       INTEGER DEFAULT 0,
    TaskID              INTEGER DEFAULT 0,
    Subject             TEXT DEFAULT '',
    HtmlMessage         TEXT DEFAULT '',
    TextMessage         TEXT DEFAULT '',
    IncludeStudioData   INTEGER DEFAULT 0,
    StudioDataText      TEXT DEFAULT '',
    IncludeCanSpamLink  INTEGER DEFAULT 0,
    CanSpamLinkText     TEXT DEFAULT '',
    LastModifiedBy      TEXT DEFAULT '',
    LastModifiedOn      INTEGER DEFAULT 0,
    DeletedOn           INTEGER DEFAULT 0,
    LastSentSynch       INTEGER DEFAULT 0,
    LastReceivedSynch   INTEGER DEFAULT 0,
    LocalLastModifiedBy TEXT DEFAULT '',
    LocalLastModifiedOn INTEGER DEFAULT 0,
    LocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tblemailaccounts (
    EmailAccountID                  INTEGER PRIMARY KEY,
    StudioID                        TEXT DEFAULT '',
    Name                            TEXT DEFAULT '',
    EmailAddress                    TEXT DEFAULT '',
    Pop3Server                      TEXT DEFAULT '',
    PopPort                         INTEGER DEFAULT 0,
    PopSsl                          INTEGER DEFAULT 0,
    Username                        TEXT DEFAULT '',
    Password                        TEXT DEFAULT '',
    SmtpServer                      TEXT DEFAULT '',
    SmtpPort                        INTEGER DEFAULT 0,
    SmtpEncryption                  INTEGER DEFAULT 0,
    SmtpShareCredentials            INTEGER DEFAULT 0,
    SmtpUsername                    TEXT DEFAULT '',
    SmtpPassword                    TEXT DEFAULT '',
    LeaveEmailOnServer              INTEGER DEFAULT 0,
    EmailsPerDay                    INTEGER DEFAULT 0,
    ClientsPerEmail                 INTEGER DEFAULT 0,
    DefaultSend                     INTEGER DEFAULT 0,
    ServerTimeout                   INTEGER DEFAULT 0,
    EmailAccountVerified            INTEGER DEFAULT 0,
    EmailAccountLastModifiedBy      TEXT DEFAULT '',
    EmailAccountLastModifiedOn      INTEGER DEFAULT 0,
    EmailAccountDeletedOn           INTEGER DEFAULT 0,
    EmailAccountLastSentSynch       INTEGER DEFAULT 0,
    EmailAccountLastReceivedSynch   INTEGER DEFAULT 0,
    EmailAccountLocalLastModifiedBy TEXT DEFAULT '',
    EmailAccountLocalLastModifiedOn INTEGER DEFAULT 0,
    EmailAccountLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tblmarketingcampaigns (
    MarketingCampaignID                     INTEGER PRIMARY KEY,
    StudioID                                TEXT DEFAULT '',
    MarketingCampaignName                   TEXT DEFAULT '',
    MarketingCampaignDescription            TEXT DEFAULT '',
    MarketingCampaignStartDate              INTEGER DEFAULT 0,
    MarketingCampaignEndDate                INTEGER DEFAULT 0,
    MarketingCampaignCompleted              INTEGER DEFAULT 0,
    MarketingCampaignStatus                 INTEGER DEFAULT 0,
    EmailMessageID                          INTEGER DEFAULT 0,
    EmailAccountID                          INTEGER DEFAULT 0,
    ClientsPerEmail                         INTEGER DEFAULT 0,
    EmailsPerDay                            INTEGER DEFAULT 0,
    MarketingCampaignSubject                TEXT DEFAULT '',
    MarketingCampaignText                   TEXT DEFAULT '',
    MarketingCampaignTotalUnsubscribed      INTEGER DEFAULT 0,
    MarketingCampaignUpdateInfoLink         TEXT DEFAULT '',
    MarketingCampaignIncludeStudioInfo      INTEGER DEFAULT 0,
    MarketingCampaignIncludeUnsubscribeLink INTEGER DEFAULT 0,
    MarketingCampaignCanSpamAddress         TEXT DEFAULT '',
    MarketingCampaignCanSpamLink            TEXT DEFAULT '',
    MarketingCampaignXML                    TEXT DEFAULT '',
    MarketingCampaignLastModifiedBy         TEXT DEFAULT '',
    MarketingCampaignLastModifiedOn         INTEGER DEFAULT 0,
    MarketingCampaignDeletedOn              INTEGER DEFAULT 0,
    MarketingCampaignLastSentSynch          INTEGER DEFAULT 0,
    MarketingCampaignLastReceivedSynch      INTEGER DEFAULT 0,
    MarketingCampaignLocalLastModifiedBy    TEXT DEFAULT '',
    MarketingCampaignLocalLastModifiedOn    INTEGER DEFAULT 0,
    MarketingCampaignLocalDeletedOn         INTEGER DEFAULT 0
);

CREATE TABLE jtblmarketingcampaignuser (
    MarketingCampaignID INTEGER DEFAULT 0,
    UserID              INTEGER DEFAULT 0,
    EmailSentOn         INTEGER DEFAULT 0
);

-- Support tickets

CREATE TABLE tbltroubletickets (
    TroubleTicketID                  INTEGER PRIMARY KEY,
    StudioID                         INTEGER DEFAULT 0,  -- the studio's number; its name is in StudioName
    StudioName                       TEXT DEFAULT '',
    TroubleTicketType                TEXT DEFAULT '',
    TroubleTicketForProduct          TEXT DEFAULT '',
    TroubleTicketTitle               TEXT DEFAULT '',
    TroubleTicketStatus              TEXT DEFAULT '',
    TroubleTicketSubmitted           INTEGER DEFAULT 0,
    TroubleTicketSubmittedBy         INTEGER DEFAULT 0,
    TroubleTicketParentID            INTEGER DEFAULT 0,
    TroubleTicketAssignedToUserID    INTEGER DEFAULT 0,
    TroubleTicketAssignedToUsername  TEXT DEFAULT '',
    TroubleTicketXML                 TEXT DEFAULT '',
    TroubleTicketLastModifiedBy      INTEGER DEFAULT 0,
    TroubleTicketLastModifiedByName  TEXT DEFAULT '',
    TroubleTicketLastModifiedDate    INTEGER DEFAULT 0,
    TroubleTicketDeletedOn           INTEGER DEFAULT 0,
    TroubleTicketDeletedBy           TEXT DEFAULT '',
    TroubleTicketLastSentSynch       INTEGER DEFAULT 0,
    TroubleTicketLastReceivedSynch   INTEGER DEFAULT 0,
    TroubleTicketLocalLastModifiedBy TEXT DEFAULT '',
    TroubleTicketLocalLastModifiedOn INTEGER DEFAULT 0,
    TroubleTicketLocalDeletedOn      INTEGER DEFAULT 0
);

CREATE TABLE tbltroubleticketlogentries (
    TroubleTicketLogEntryID                  INTEGER PRIMARY KEY,
    StudioID                                 TEXT DEFAULT '',
    TroubleTicketID                          INTEGER DEFAULT 0,
    UserID                                   INTEGER DEFAULT 0,
    TroubleTicketLogEntrySubmitted           INTEGER DEFAULT 0,
    TroubleTicketLogEntryText                TEXT DEFAULT '',
    TroubleTicketLogEntryTimeSpent           INTEGER DEFAULT 0,
    TroubleTicketLogEntryInternal            INTEGER DEFAULT 0,
    TroubleTicketLogEntryApproved            INTEGER DEFAULT 0,
    TroubleTicketLogEntryXML                 TEXT DEFAULT '',
    TroubleTicketLogEntryLastModifiedBy      TEXT DEFAULT '',
    TroubleTicketLogEntryLastModifiedOn      INTEGER DEFAULT 0,
    TroubleTicketLogEntryDeletedOn           INTEGER DEFAULT 0,
    TroubleTicketLogEntryLastSentSynch       INTEGER DEFAULT 0,
    TroubleTicketLogEntryLastReceivedSynch   INTEGER DEFAULT 0,
    TroubleTicketLogEntryLocalLastModifiedBy TEXT DEFAULT '',
    TroubleTicketLogEntryLocalLastModifiedOn INTEGER DEFAULT 0,
    TroubleTicketLogEntryLocalDeletedOn      INTEGER DEFAULT 0
);
CREATE INDEX idxTroubleTicketLogEntriesTicket ON tbltroubleticketlogentries (TroubleTicketID);

CREATE TABLE tbltroubleticketfiles (
    TroubleTicketLogEntryID INTEGER DEFAULT 0,
    TroubleTicketFileUrl    TEXT DEFAULT ''
);
CREATE INDEX idxTroubleTicketFilesLogEntry ON tbltroubleticketfiles (TroubleTicketLogEntryID);

-- Versions of the records with changes that still have to go up: the service's last one, and what was sent since.
CREATE TABLE serverversions (
    Kind     TEXT,
    RecordID INTEGER,
    Base     TEXT,
    Sent     TEXT,
    PRIMARY KEY (Kind, RecordID)
) WITHOUT ROWID;

-- Tables that the login check requires and no statement uses

CREATE TABLE tbladministrativesettings (AdministrativeSettingsID INTEGER PRIMARY KEY);
CREATE TABLE tblalbumfavorites         (AlbumFavoriteID INTEGER PRIMARY KEY);
CREATE TABLE tblalbums                 (AlbumID INTEGER PRIMARY KEY);
CREATE TABLE tblalbumstatistics        (AlbumStatisticID INTEGER PRIMARY KEY);
CREATE TABLE tblcustomertypes          (CustomerTypeID INTEGER PRIMARY KEY);
CREATE TABLE tblemailattachments       (EmailAttachmentID INTEGER PRIMARY KEY);
CREATE TABLE tblemailembeddedimages    (EmailEmbeddedImageID INTEGER PRIMARY KEY);
CREATE TABLE tblemployeesettings       (EmployeeSettingsID INTEGER PRIMARY KEY);
CREATE TABLE tblinventoryhistory       (InventoryHistoryID INTEGER PRIMARY KEY);
CREATE TABLE tblonlinefiles            (OnlineFileID INTEGER PRIMARY KEY);
CREATE TABLE tblonlinegalleries        (OnlineGalleryID INTEGER PRIMARY KEY);
CREATE TABLE tblpayperiods             (PayPeriodID INTEGER PRIMARY KEY);
CREATE TABLE tblphotos                 (PhotoID INTEGER PRIMARY KEY);
CREATE TABLE tblproducttypes           (ProductTypeID INTEGER PRIMARY KEY);
CREATE TABLE tbluserpreferences        (UserPreferenceID INTEGER PRIMARY KEY);
CREATE TABLE tblusersettings           (UserSettingID INTEGER PRIMARY KEY);
CREATE TABLE tblwebsitemessages        (WebsiteMessageID INTEGER PRIMARY KEY);
CREATE TABLE jtblalbumfavoritephoto    (AlbumFavoritePhotoID INTEGER PRIMARY KEY);
CREATE TABLE jtblledgerentrycreditcard (LedgerEntryCreditCardID INTEGER PRIMARY KEY);
CREATE TABLE jtblonlinefilephoto       (OnlineFilePhotoID INTEGER PRIMARY KEY);
CREATE TABLE jtblphotoinvoice          (PhotoInvoiceID INTEGER PRIMARY KEY);
CREATE TABLE jtblphotosession          (PhotoSessionID INTEGER PRIMARY KEY);
CREATE TABLE jtblphototask             (PhotoTaskID INTEGER PRIMARY KEY);
CREATE TABLE jtblphotouser             (PhotoUserID INTEGER PRIMARY KEY);
CREATE TABLE jtblphotoworkflow         (PhotoWorkflowID INTEGER PRIMARY KEY);
CREATE TABLE jtblusermessage           (UserMessageID INTEGER PRIMARY KEY);
