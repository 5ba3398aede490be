#pragma once

#include <QLockFile>

#include <functional>
#include <memory>

// The archive that carries the studio's data from one device to another: a ZIP file that holds the database
// and the plain files of the storage folder, each by its bare name. Its work takes long and is done on
// threads of its own.
namespace snapshot {

using Progress = std::function<void(double share)>;

// Where a downloaded archive lies until its data stands in the app's folders.
QString archive();
// Where a download goes. In the storage folder, so that it takes its place there in one step.
QString download();
// Held by whoever puts another database in place, for several windows may be open. Waits for the others.
std::unique_ptr<QLockFile> lock();
// Removes a download that isn't wanted, with what was unpacked from it, and copies for support that were cut
// off.
void forget();
// Removes all of the studio that lies beside the working database and the saved login: whatever a backup has
// brought, and the copies for support in the documents folder.
void removeAll();

// Unpacks the archive's database, ready to be put in place, if it is whole and has all tables. What went
// wrong, or "".
QString unpackDatabase(const QString &file);

// Puts what archive() holds in the place of the device's data, and removes it. Cut off at any moment, it is
// done again from the start. The database must be closed. False when the archive is of no use; the old
// database stands then.
bool restore(const Progress &progress);

// Packs the storage folder for the maker's support, without passwords, PINs and card data. Only the owner can
// read the file. What went wrong, or "".
QString pack(const QString &file, const Progress &progress);

} // namespace snapshot
