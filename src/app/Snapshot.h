#pragma once

#include <QLockFile>

#include <functional>
#include <memory>

struct Studio;

// The archive that carries the studio's data from one device to another: a ZIP file that holds the database
// and the plain files of the storage folder, each by its bare name. Its work takes long and is done on
// threads of its own.
namespace snapshot {

using Progress = std::function<void(double share)>;

// The path of a downloaded archive whose data isn't in place yet.
QString archive();
// The path for a download. It is in the storage folder, so that the finished file can be renamed to
// archive() in one step.
QString download();
// The lock to hold while the database is replaced, since several windows may be open. Waits until it is
// free.
std::unique_ptr<QLockFile> lock();
// Removes an unwanted download, what was unpacked from it, and unfinished copies for support.
void forget();
// Removes all of the studio's data except the working database and the saved login: what a backup has
// brought, and the copies for support in the documents folder.
void removeAll();

// Unpacks the archive's database, checks that it is whole and holds people or settings of the studio, if one
// is given, and adds what later versions of the app have brought. Returns what went wrong, or "".
QString unpackDatabase(const QString &file, const Studio *studio = nullptr);

// Replaces the device's data with the content of archive() and removes the archive. If it is cut off, the
// next call does it all again. The database must be closed. Returns false when the archive is unusable; the
// old database stays then.
bool restore(const Progress &progress);

// Packs the storage folder for the maker's support, without passwords, PINs and card data. Only the owner
// can read the file. Returns what went wrong, or "".
QString pack(const QString &file, const Progress &progress);

} // namespace snapshot
