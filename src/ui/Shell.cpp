#include "ui/Shell.h"

#include "app/KestrowMobilePOS.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/home/DetailMainView.h"

Shell::Shell(KestrowMobilePOS &application)
    : application(application) {
    m_hintEnd.setSingleShot(true);
    m_hintEnd.setInterval(4000);
    connect(&m_hintEnd, &QTimer::timeout, this, [this] { setHint({}); });

    for (const Section &section : sections())
        application.views.insert(QLatin1String(section.name), [this, &section] { open(section); });
    connect(&callouts, &ViewNavigator::topChanged, &taps, &Taps::sceneChanged);
    connect(&popUps, &PopUps::currentChanged, &taps, &Taps::sceneChanged);

    connect(&application, &KestrowMobilePOS::noticeChanged, this, &Shell::showNotice);
    showNotice();
    const auto showFirst = [this] {
        if (this->application.state() == KestrowMobilePOS::Ready && navigator.depth() == 0)
            begin();
    };
    connect(&application, &KestrowMobilePOS::stateChanged, this, showFirst);
    showFirst();
}

void Shell::begin() {
    navigator.restart(std::make_unique<DetailMainView>(*this));
}

void Shell::open(const Section &section) {
    if (section.screen)
        navigator.push(section.screen(*this));
    else if (section.first)
        navigator.push(std::make_unique<DetailSectionView>(*this, section));
    else
        showHint(QStringLiteral("“%1” isn't available yet.").arg(QLatin1String(section.name)));
}

void Shell::sync(int) {
    showHint(QStringLiteral("Syncing isn't available yet."));
}

void Shell::offerEmptyDatabase() {
    auto question = std::make_unique<PopUpYesNo>(
        QStringLiteral("Corruption"),
        QStringLiteral(
            "The damaged database is set aside on this device, and Kestrow starts with an empty one. "
            "Please login then to re-download your data. Changes that haven't been synced are only in "
            "the damaged database: support may be able to save them."));
    question->yesText = QStringLiteral("Start Empty");
    connect(question.get(), &PopUp::clicked, this, [this](const QString &answer) {
        if (answer == PopUpYesNoEvent::YES_CLICK)
            application.setDamagedAside();
    });
    popUps.open(std::move(question));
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
