#pragma once

#include "records/financial/TaxProfile.h"
#include "ui/callouts/Callout.h"

#include <QStringList>
#include <QVariantList>

class KestrowMobilePOS;
class TaxProfileDbCache;
struct Invoice;

// Asks for the three taxes of a sale, which may come from one of the studio's tax profiles. It answers with
// their names and rates.
class TaxStepperCallout : public CalloutFor<TaxProfilePtr> {
    Q_OBJECT
    Q_PROPERTY(QStringList profiles READ profiles NOTIFY profilesChanged)
    Q_PROPERTY(QVariantList taxes READ taxes NOTIFY taxesChanged)

public:
    TaxStepperCallout(const KestrowMobilePOS &application, const Invoice &invoice,
                      SelectCallback<TaxProfilePtr> committed);
    ~TaxStepperCallout() override;

    QString qml() const override { return QStringLiteral("callouts/sales/TaxStepperCallout.qml"); }
    QString title() const override { return QStringLiteral("Enter Tax Percentage"); }
    QStringList profiles() const;
    // Maps of "name" and "rate".
    QVariantList taxes() const;

    // Takes the taxes of a profile.
    Q_INVOKABLE void choose(int profile);
    Q_INVOKABLE void save(const QVariantList &rates);

signals:
    void profilesChanged();
    void taxesChanged();

private:
    void offer(const QList<TaxProfilePtr> &saved, const KestrowMobilePOS &application);

    const std::unique_ptr<TaxProfileDbCache> m_cache;
    QList<TaxProfilePtr> m_profiles;
    TaxProfilePtr m_taxes = std::make_shared<TaxProfile>(); // as they stand in the callout
};
