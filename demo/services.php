<?php

// What the services offer. One table gives their descriptions, their arguments and their answers.

declare(strict_types=1);

// The kinds of record: which file serves them, if any, their family of operations, whether the app sends them, what
// their elements are called, and which of those hold lists.
const KINDS = [
    'User' => ['file' => 'UserDAO', 'family' => 'A', 'writes' => true, 'id' => 'userID', 'local' => 'localUserID',
        'lists' => ['Organizations', 'Tags', 'Dates', 'Relationships', 'Phones', 'Addresses']],
    'Task' => ['file' => 'TaskDAO', 'family' => 'A', 'writes' => true, 'id' => 'taskID'],
    'Session' => ['file' => 'SessionDAO', 'family' => 'A', 'writes' => true, 'id' => 'sessionID',
        'lists' => ['SessionTypes', 'Photographers', 'Assistants', 'Customers', 'Equipment', 'Locations']],
    'SessionType' => ['file' => 'SessionTypeDAO', 'family' => 'A', 'id' => 'sessionTypeID'],
    'Equipment' => ['file' => 'EquipmentDAO', 'family' => 'A', 'id' => 'equipmentID', 'local' => null],
    'Location' => ['file' => 'LocationDAO', 'family' => 'A', 'id' => 'locationID', 'local' => null],
    'CalendarFilter' => ['file' => 'CalendarFilterDAO', 'family' => 'A', 'id' => 'calendarFilterID'],
    'Invoice' => ['file' => 'InvoiceDAO', 'family' => 'invoices', 'writes' => true, 'id' => 'invoiceID',
        'lists' => ['InvoiceProducts', 'LedgerEntries', 'Sessions', 'Employees']],
    'Product' => ['file' => 'ProductDAO', 'family' => 'B', 'writes' => true, 'id' => 'productID',
        'lists' => ['packageChildren', 'costs']],
    'LedgerEntry' => ['file' => 'LedgerEntryDAO', 'family' => 'B', 'writes' => true, 'id' => 'entryID'],
    'Account' => ['file' => 'AccountDAO', 'family' => 'B', 'writes' => true, 'id' => 'accountID', 'local' => null,
        'modified' => null, 'deleted' => null],
    'LedgerEntryType' => ['file' => 'LedgerEntryTypeDAO', 'family' => 'B', 'writes' => true,
        'id' => 'ledgerEntryTypeID', 'local' => null, 'deleted' => null],
    'ProductList' => ['file' => 'ProductListDAO', 'family' => 'B', 'id' => 'productListID', 'lists' => ['products']],
    'Tag' => ['file' => 'TagDAO', 'family' => 'B', 'id' => 'tagID'],
    'DateType' => ['file' => 'DateTypeDAO', 'family' => 'B', 'id' => 'dateTypeID'],
    'RelationshipType' => ['file' => 'RelationshipTypeDAO', 'family' => 'B', 'id' => 'relationshipTypeID'],
    'Organization' => ['file' => 'OrganizationsDAO', 'family' => 'B', 'id' => 'organizationID',
        'lists' => ['members']],
    'WorkflowCategory' => ['file' => 'WorkflowCategoryDAO', 'family' => 'B', 'id' => 'categoryID'],
    'Studio' => ['file' => null, 'id' => 'studioID', 'local' => null, 'modified' => null, 'deleted' => null],
    'Role' => ['file' => 'RoleDAO', 'family' => 'B', 'id' => 'roleID', 'local' => null, 'deleted' => null],
];

// Records inside others that get an ID of the service, too.
const NESTED_IDS = [
    'Phone' => 'phoneID', 'Address' => 'addressID', 'UserTag' => 'userTagID', 'UserDate' => 'userDateID',
    'UserRelationship' => 'userRelationshipID', 'OrganizationUser' => 'organizationUserID',
    'InvoiceProduct' => 'invoiceProductID', 'PackageProduct' => 'packageProductID',
    'ProductListProduct' => 'productListProductID',
];

// Elements that name another record by its ID, of a kind that devices make and send.
const REFERENCES = ['userID', 'employeeID', 'referredByID', 'sessionID', 'productID', 'packageID', 'accountID',
    'ledgerEntryTypeID', 'invoiceID', 'splitParentID', 'parentID'];

// What a device notes for itself.
const LOCAL_FIELDS = ['localID', 'localUserID', 'localModifiedBy', 'localModifiedOn', 'localDeletedOn',
    'lastSentSynch', 'lastReceivedSynch', 'syncedWithServer'];

// The operations on records, each with the method that answers it.
const SINCE = ['studioID' => 'int', 'timestamp' => 'double'];
const PAGE = SINCE + ['start' => 'int', 'count' => 'int'];
const DOWNLOADS = [
    'A' => [
        'getCountAfterTimestamp' => ['countChanged', SINCE],
        'getPagedAfterTimestamp' => ['pageChanged', PAGE],
        'getCountDeletedAfterTimestamp' => ['countDeleted', SINCE],
        'getPagedDeletedAfterTimestamp' => ['pageDeleted', PAGE],
    ],
    'B' => [
        'getCountAfterTimestamp' => ['countChanged', SINCE],
        'getDataAfterTimestamp' => ['pageChanged', PAGE],
        'getDeletedCountAfterTimestamp' => ['countDeleted', SINCE],
        'getDeletedDataAfterTimestamp' => ['pageDeleted', PAGE],
    ],
    'invoices' => [
        'getInvoiceCountAfterTimestamp' => ['countChanged', SINCE],
        'getInvoicesAfterTimestamp' => ['pageChanged', PAGE],
        'getDeletedInvoiceCountAfterTimestamp' => ['countDeleted', SINCE],
        'getDeletedInvoicesAfterTimestamp' => ['pageDeleted', PAGE],
    ],
];
const WRITE = ['studioID' => 'int', 'record' => 'string'];
const WRITES = ['create' => ['write', WRITE], 'edit' => ['write', WRITE], 'deleteItem' => ['delete', WRITE]];

// The services of the account. A time card travels as markup, not as text.
const TIME_CARD = ['studioID' => 'int', 'timeCard' => 'anyType'];
const ACCOUNT_SERVICES = [
    'StudioDAO' => [
        'getAWSData' => ['fileStoreKeys', []],
        'setupStudio' => ['signUp', ['studio' => 'string', 'password' => 'string']],
    ],
    'AuthenticationDAO' => [
        'getLogin' => ['login', ['business' => 'string', 'username' => 'string', 'password' => 'string']],
    ],
    'Util' => ['getServerTime' => ['time', []]],
    'OnlineGalleryDAO' => ['uploadOnlineFile' => ['onlineFile', ['studioID' => 'int', 'file' => 'string']]],
    'TimeCardDAO' => [
        'getLatestTimeCard' => ['latestTimeCard', ['studioID' => 'int', 'userID' => 'int']],
        'create' => ['clockIn', TIME_CARD],
        'edit' => ['clockOut', TIME_CARD],
    ],
];

// Operations that the demo has no work for: whoever runs it says what they answer.
const OF_STUDIO = ['studioID' => 'int'];
const SOME = ['start' => 'int', 'count' => 'int'];
const SEARCH = OF_STUDIO + ['text' => 'string'];
const TOLD = [
    'StudioDAO' => ['checkAccount' => OF_STUDIO, 'getStudio' => OF_STUDIO, 'getPagedStudios' => SOME,
        'getPagedStudiosForConference' => SOME, 'getTotalStudioCount' => [], 'studioEnterContest' => OF_STUDIO,
        'verifyStudioByName' => ['name' => 'string'], 'verifyStudioByID' => OF_STUDIO],
    'UserDAO' => ['getAllUsers' => OF_STUDIO, 'getUser' => OF_STUDIO + ['userID' => 'int'], 'searchUser' => SEARCH,
        'searchUserByEmail' => SEARCH, 'searchUserByUsername' => SEARCH,
        'updatePassword' => OF_STUDIO + ['userID' => 'int', 'password' => 'string']],
    'Util' => ['sendEmail' => WRITE],
    'ProductDAO' => ['getProducts' => OF_STUDIO, 'getProductList' => OF_STUDIO + ['productListID' => 'int'],
        'getDefaultProductList' => OF_STUDIO],
];

function kindServedBy(string $file): ?string
{
    foreach (KINDS as $kind => $about) {
        if ($about['file'] === $file) {
            return $kind;
        }
    }
    return null;
}

// The operations of the service in that file: its methods and arguments by name. None for an unknown file.
function operationsOf(string $file): array
{
    $kind = kindServedBy($file);
    if ($kind === null && !isset(ACCOUNT_SERVICES[$file])) {
        return [];
    }
    $told = array_map(fn ($arguments) => ['told', $arguments], (TOLD[$file] ?? []) + ['TestWsdl' => []]);
    if ($kind === null) {
        return ACCOUNT_SERVICES[$file] + $told;
    }
    return DOWNLOADS[KINDS[$kind]['family']] + (KINDS[$kind]['writes'] ?? false ? WRITES : []) + $told;
}
