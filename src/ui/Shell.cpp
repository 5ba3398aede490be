#include "ui/Shell.h"

#include "app/KestrowMobilePOS.h"
#include "ui/views/DetailSetupView.h"

Shell::Shell(KestrowMobilePOS &application)
    : application(application) {
    m_hintEnd.setSingleShot(true);
    m_hintEnd.setInterval(4000);
    connect(&m_hintEnd, &QTimer::timeout, this, [this] { setHint({}); });

    application.views.insert(DetailSetupView::VIEW_NAME,
                             [this] { navigator.push(std::make_unique<DetailSetupView>(*this)); });
    connect(&application, &KestrowMobilePOS::noticeChanged, this, &Shell::showNotice);
    showNotice();
    const auto showFirst = [this] {
        if (this->application.state() == KestrowMobilePOS::Ready && navigator.depth() == 0)
            this->application.switchViews(DetailSetupView::VIEW_NAME);
    };
    connect(&application, &KestrowMobilePOS::stateChanged, this, showFirst);
    showFirst();
}

QObject *Shell::applicationObject() const {
    return &application;
}

void Shell::showNotice() {
    if (const QString notice = application.notice(); !notice.isEmpty()) {
        popUps.open(std::make_unique<PopUpError>(QStringLiteral("Please Note"), notice));
        application.setNotice({});
    }
}

void Shell::showHint(const QString &hint) {
    setHint(hint);
    m_hintEnd.start();
}

void Shell::setHint(const QString &hint) {
    m_hint = hint;
    emit hintChanged();
}
