/*
 * Builds the database of clients on the first call and returns the same path from then on. The
 * rows are generated by SQL itself, in statements that Replay prepares and runs. The folder is a
 * static made before the path, so it is there when the file is copied and is removed at the
 * program's end.
 */
#include "ManyClients.h"

#include "Replay.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>

const QString &ManyClients::database() {
    static const QTemporaryDir folder;
    static const QString path = [] {
        QDir(folder.path()).mkdir(QStringLiteral("db"));
        const QString path = folder.filePath(QStringLiteral("db/Kestrow.s3db"));
        QFile::copy(QStringLiteral(KESTROW_SEED), path);
        QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner);
        // Counts from 1 to Count; what is appended names the table and ends in "FROM n".
        const std::string each = "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < " +
                                 std::to_string(Count) + ") INSERT INTO ";
        // One transaction around it all, so the disk is waited for at the one COMMIT and not after
        // each insert.
        std::vector<std::string> fill{
            "BEGIN",
            "INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (1, 'kestrow', 'VIP'), (2, 'kestrow', "
            "'Baby')",
            each + "tblusers (UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList, UserEmail)"
                   " SELECT i, 'kestrow', CASE i % 4 WHEN 0 THEN 'Ann' WHEN 1 THEN 'Bob' WHEN 2 THEN 'Joanna'"
                   " ELSE 'Li' END, char(65 + i * 7 % 26) || 'ordstrom ' || (i * 7919 % 3001), 'Customer', 1,"
                   " 'client' || i || '@example.com' FROM n"};
        for (const char *number : {"1", "2", "3"}) {
            // Client 1 gets phones 4, 5 and 6, client 2 gets 7, 8 and 9, so no ID occurs twice.
            const std::string id = std::string("i * 3 + ") + number;
            fill.push_back(each + "tblphones (PhoneID, StudioID, PhoneType, PhoneRegionalNumber) SELECT " +
                           id + ", 'kestrow', 'Home Phone', '555 0134' FROM n");
            fill.push_back(each + "jtbluserphone (UserID, PhoneID) SELECT i, " + id + " FROM n");
        }
        for (const char *tag : {"1", "2"})
            fill.push_back(each + "jtblusertag (StudioID, UserID, TagID) SELECT 'kestrow', i, " + tag +
                           " FROM n");
        fill.push_back("COMMIT");
        Replay(path.toStdString(), fill).run();
        return path;
    }();
    return path;
}
