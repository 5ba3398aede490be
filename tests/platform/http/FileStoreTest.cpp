#include "platform/http/FileStore.h"

#include <QUrl>

#include <gtest/gtest.h>

// The examples that the makers of the signature publish.
TEST(FileStoreTest, RequestsAreSignedAsTheStoreExpects) {
    const FileStoreKeys keys{"AKIAIOSFODNN7EXAMPLE", "wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY",
                             QDateTime(QDate(2013, 5, 24), QTime(0, 0), Qt::UTC).toMSecsSinceEpoch()};
    QNetworkRequest get(QUrl("https://examplebucket.s3.amazonaws.com/test.txt"));
    get.setRawHeader("Range", "bytes=0-9");
    sign(get, "GET", "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855", keys);
    EXPECT_TRUE(get.rawHeader("Authorization")
                    .endsWith("=f0e8bdb87c964420e857bd35b5d6ed310bd44f0170aba48dd91039c6036bdb41"))
        << get.rawHeader("Authorization").toStdString();

    QNetworkRequest put(QUrl("https://examplebucket.s3.amazonaws.com/test$file.text"));
    put.setRawHeader("Date", "Fri, 24 May 2013 00:00:00 GMT");
    put.setRawHeader("x-amz-storage-class", "REDUCED_REDUNDANCY");
    sign(put, "PUT", "44ce7dd67c959e0d3524ffac1771dfbba87d2b6b4b4e99e42034a8b803f8b072", keys);
    EXPECT_TRUE(put.rawHeader("Authorization")
                    .endsWith("=98ad721746da40c64f1a55b78f14c238d841ea1380cd77a1b5971af0ece108bd"))
        << put.rawHeader("Authorization").toStdString();
}
