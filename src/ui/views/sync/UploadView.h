#pragma once

#include "records/addressbook/User.h"
#include "sync/Uploads.h"
#include "ui/navigation/View.h"

#include <QUrl>

class Shell;

// Uploads a client's picture. Hands the client back, with the picture's address when there is one.
class UploadView : public View {
    Q_OBJECT
    Q_PROPERTY(Flow *flow READ flowObject NOTIFY flowChanged)
    Q_PROPERTY(QUrl pictures READ pictures CONSTANT)
    Q_PROPERTY(QString name READ name CONSTANT)
    Q_PROPERTY(QString tempFile READ tempFile CONSTANT)

public:
    UploadView(Shell &shell, UserPtr client)
        : m_shell(shell)
        , m_client(std::move(client)) {}

    QString qml() const override { return QStringLiteral("views/sync/UploadView.qml"); }
    QString title() const override { return QStringLiteral("Add Photo"); }

    // Whether a photo can be uploaded now; says why not.
    Q_INVOKABLE bool mayChoose();
    // The camera isn't there, or hasn't given a picture.
    Q_INVOKABLE void lacksCamera();
    Q_INVOKABLE void cameraFailed();
    Q_INVOKABLE void choose(const QUrl &picture);
    void back() override;

signals:
    void flowChanged();

private:
    static QUrl pictures();    // the device's folder for them
    static QString tempFile(); // for a picture that the camera takes
    QString name() const { return m_client->listName(); }
    Flow *flowObject() const { return m_flow.get(); }

    Shell &m_shell;
    const UserPtr m_client;
    std::shared_ptr<PhotoUpload> m_flow;
};
