#pragma once

#include "records/gallery/Photo.h"
#include "sync/Flow.h"

struct User;

// A flow that puts a file of this device into the online file store.
class UploadFlow : public Flow {
public:
    using Flow::Flow;

    // Removes the characters that names in the store can't have.
    static QString cleanupFileName(QString name);

protected:
    // Announces the file to the service, which gives it the ID for its name in the store.
    Async<PhotoPtr> announce(int studioID, PhotoPtr file);
    // Uploads the file under that name, with fresh keys. Returns what went wrong, or "".
    Async<QString> upload(QString owner, PhotoPtr file, QString path);
    static PhotoPtr describe(const QString &path, const QString &name);
};

// Sends the device's data to the maker's support.
class SendToSupport : public UploadFlow {
public:
    using UploadFlow::UploadFlow;
    Async<> steps() override;
};

// Uploads a client's picture.
class PhotoUpload : public UploadFlow {
public:
    PhotoUpload(KestrowMobilePOS &application, std::shared_ptr<User> client, const QString &picture);
    Async<> steps() override;

    // The client, with the picture's address once it is stored.
    const std::shared_ptr<User> &client() const { return m_client; }

private:
    std::shared_ptr<User> m_client;
    const QString m_picture;
};
