#include "ui/views/home/DetailSettingsView.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"

void DetailSettingsView::reset() {
    auto question =
        std::make_unique<PopUpYesNo>(QStringLiteral("Reset This Device"),
                                     QStringLiteral("The studio's data will be removed from this device. "
                                                    "Changes that haven't been synced are lost."));
    question->yesText = QStringLiteral("Reset");
    question->destructive = true;
    connect(question.get(), &PopUp::clicked, this, [this](const QString &answer) {
        if (answer != PopUpYesNoEvent::YES_CLICK)
            return;
        m_shell.application.resetApp();
        m_shell.begin();
    });
    m_shell.popUps.open(std::move(question));
}
