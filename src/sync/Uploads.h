#pragma once

#include "records/gallery/Photo.h"
#include "sync/Flow.h"

struct User;

// A flow that puts a file of this device into the online file store.
class UploadFlow : public Flow {
public:
    using Flow::Flow;

    // Without the characters that the store's names can't have.
    static QString cleanupFileName(QString name);

protected:
    // Announces the file to the service, which gives it the ID for its name in the store.
    Async<PhotoPtr> announce(int studioID, PhotoPtr file);
    // Stores the file under that name, with fresh keys. What went wrong, or "".
    Async<QString> upload(QString owner, PhotoPtr file, QString path);
    static PhotoPtr describe(const QString &path, const QString &name);
};

// Sends the device's data to the maker's support.
class SendToSupport : public UploadFlow {
public:
    using UploadFlow::UploadFlow;
    Async<> steps() override;
};

// Gives a client a picture.
class PhotoUpload : public UploadFlow {
public:
    PhotoUpload(KestrowMobilePOS &application, std::shared_ptr<User> client, const QString &picture);
    Async<> steps() override;

    // With the picture's address once it is stored.
    const std::shared_ptr<User> &client() const { return m_client; }

private:
    std::shared_ptr<User> m_client;
    const QString m_picture;
};
