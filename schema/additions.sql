-- What the app adds to each database that it opens: one that has come with a backup has only the tables above.
-- Each statement ends with its line.

-- Versions of the records with changes that still have to go up: the service's last one, and what was sent since.
CREATE TABLE IF NOT EXISTS serverversions (Kind TEXT, RecordID INTEGER, Base TEXT, Sent TEXT, PRIMARY KEY (Kind, RecordID)) WITHOUT ROWID;

-- What waits to be sent is found without reading whole tables.
CREATE INDEX IF NOT EXISTS idxUsersDue ON tblusers (UserID) WHERE UserLocalLastModifiedOn > UserLastModifiedOn;
CREATE INDEX IF NOT EXISTS idxSessionsDue ON tblsessions (SessionID) WHERE SessionLocalLastModifiedOn > SessionLastModifiedOn;
CREATE INDEX IF NOT EXISTS idxInvoicesDue ON tblinvoices (InvoiceID) WHERE InvoiceLocalLastModifiedOn > InvoiceLastModifiedOn;
CREATE INDEX IF NOT EXISTS idxLedgerEntriesDue ON tblledgerentries (LedgerEntryID) WHERE LedgerEntryLocalLastModifiedOn > LedgerEntryLastModifiedOn;

-- Whose a phone or an address is.
CREATE INDEX IF NOT EXISTS idxUserPhonePhone ON jtbluserphone (PhoneID);
CREATE INDEX IF NOT EXISTS idxUserAddressAddress ON jtbluseraddress (AddressID);
