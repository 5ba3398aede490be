/*
 * Lets the user pick a picture for a client and runs its upload as a flow. mayChoose() answers
 * whether an upload is possible now, and choose() starts one and shows its progress through the
 * flow property. Success closes the view by itself, while a failure is told and leaves the view
 * open for another choice.
 */
#include "ui/views/sync/UploadView.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"

#include <QDir>
#include <QStandardPaths>

QUrl UploadView::pictures() {
    const QString folder = QStandardPaths::writableLocation(QStandardPaths::PicturesLocation);
    return QUrl::fromLocalFile(QDir(folder).exists() ? folder : QDir::homePath());
}

QString UploadView::tempFile() {
    const QDir folder(KestrowMobilePOS::fileTemp());
    // Creates the folder itself along with missing parents, and changes nothing if it exists.
    folder.mkpath(QStringLiteral("."));
    return folder.filePath(QStringLiteral("tempFile.jpg"));
}

bool UploadView::mayChoose() {
    // Login is tested before the connection, so a user who lacks both is told about the login.
    if (m_shell.application.isNobody())
        m_shell.mainPopUpWindow(QStringLiteral("Login Required"),
                                QStringLiteral("You must be logged to add a photo to a client"));
    else if (!m_shell.application.isOnline())
        m_shell.mainPopUpWindow(
            QStringLiteral("Internet Required"),
            QStringLiteral("An internet connection is required to add a photo to a client"));
    else
        return true;
    return false;
}

void UploadView::lacksCamera() {
    m_shell.mainPopUpWindow(QStringLiteral("Not Supported"),
                            QStringLiteral("This device does not support the camera roll"));
}

void UploadView::cameraFailed() {
    m_shell.mainPopUpWindow(QStringLiteral("Error"),
                            QStringLiteral("An error occurred while trying to take a picture"));
}

void UploadView::choose(const QUrl &picture) {
    // A phone's picture library has addresses of its own, which Qt opens like files.
    const QString file = picture.isLocalFile() ? picture.toLocalFile() : picture.toString();
    m_flow = std::make_shared<PhotoUpload>(m_shell.application, m_client, file);
    // Connected before the flow is added below, so that even a flow that ends at once is noticed.
    connect(m_flow.get(), &Flow::ended, this, [this](bool succeeded) {
        if (succeeded)
            back();
    });
    m_shell.tellFailure(*m_flow, QStringLiteral("The photo of %1 couldn't be uploaded.").arg(name()), this);
    emit flowChanged();
    m_shell.flows.add(m_flow);
}

void UploadView::back() {
    // Once a flow exists its client is handed back, whether or not the upload has succeeded.
    // Without one the client goes back as it came.
    navigator()->pop(this, m_flow ? m_flow->client() : m_client);
}
