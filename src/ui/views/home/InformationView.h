#pragma once

#include "ui/navigation/View.h"

#include <memory>

// A screen that shows a fixed text about the maker's products.
class InformationView : public View {
    Q_OBJECT
    Q_PROPERTY(QString messageText MEMBER m_messageText CONSTANT)
    Q_PROPERTY(QString link MEMBER m_link CONSTANT) // a page to open in the browser, or ""

public:
    static std::unique_ptr<View> introduction(); // IntroductionView
    static std::unique_ptr<View> freeSoftware(); // FreeSoftwareView

    InformationView(const QString &title, const QString &messageText, const QString &link = {})
        : m_title(title)
        , m_messageText(messageText)
        , m_link(link) {}

    QString qml() const override { return QStringLiteral("views/home/InformationView.qml"); }
    QString title() const override { return m_title; }

private:
    const QString m_title;
    QString m_messageText;
    QString m_link;
};
