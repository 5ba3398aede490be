/*
 * Edits a working copy of a sale's three taxes, so the invoice itself stays untouched here. The
 * constructor fills m_taxes from the invoice and asks the cache for the saved profiles, which
 * offer() lists behind the standard one. choose() copies a profile into m_taxes; save() replaces
 * just the rates and hands the object over with the names it has.
 */
#include "ui/callouts/sales/TaxStepperCallout.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/financial/TaxProfileDbCache.h"
#include "records/financial/Invoice.h"

TaxStepperCallout::TaxStepperCallout(const KestrowMobilePOS &application, const Invoice &invoice,
                                     SelectCallback<TaxProfilePtr> committed)
    : CalloutFor(std::move(committed))
    , m_cache(std::make_unique<TaxProfileDbCache>(application.dbConn, application.studio, nullptr, nullptr,
                                                  application.isDebug)) {
    copyTaxes(invoice, *m_taxes);
    m_cache->getData(application.studio, {this, [this, &application](const QList<TaxProfilePtr> &saved) {
                                              offer(saved, application);
                                          }});
}

// Defined here because the header only declares TaxProfileDbCache, and the unique_ptr needs the
// complete type to delete it.
TaxStepperCallout::~TaxStepperCallout() = default;

void TaxStepperCallout::offer(const QList<TaxProfilePtr> &saved, const KestrowMobilePOS &application) {
    const auto standard = std::make_shared<TaxProfile>();
    standard->name = QStringLiteral("Default Tax Profile");
    copyTaxes(application.settings.taxSettings, *standard);
    m_profiles = QList<TaxProfilePtr>{standard} + saved;
    // It takes three other rates: a sale that has one in common with the studio gets no profile of its own.
    // That is meant.
    if (standard->firstTaxValue != m_taxes->firstTaxValue &&
        standard->secondTaxValue != m_taxes->secondTaxValue &&
        standard->thirdTaxValue != m_taxes->thirdTaxValue) {
        // With studio rates of 5, 7 and 0, a sale with 6, 8 and 1 comes here, but one with 6, 8
        // and 0 doesn't. The copy keeps these taxes on offer after choose() has overwritten
        // m_taxes.
        const TaxProfilePtr custom = m_taxes->copy();
        custom->name = QStringLiteral("Custom Tax Profile");
        m_profiles.prepend(custom);
    }
    emit profilesChanged();
}

QStringList TaxStepperCallout::profiles() const {
    QStringList names;
    for (const TaxProfilePtr &profile : m_profiles)
        names.append(profile->name);
    return names;
}

QVariantList TaxStepperCallout::taxes() const {
    const auto tax = [](const QString &name, double rate) {
        return QVariantMap{{"name", name}, {"rate", rate}};
    };
    return {tax(m_taxes->firstTaxName, m_taxes->firstTaxValue),
            tax(m_taxes->secondTaxName, m_taxes->secondTaxValue),
            tax(m_taxes->thirdTaxName, m_taxes->thirdTaxValue)};
}

void TaxStepperCallout::choose(int profile) {
    copyTaxes(*m_profiles.at(profile), *m_taxes);
    emit taxesChanged();
}

void TaxStepperCallout::save(const QVariantList &rates) {
    // A missing entry, or one that is no number, counts as a rate of 0.
    m_taxes->firstTaxValue = rates.value(0).toDouble();
    m_taxes->secondTaxValue = rates.value(1).toDouble();
    m_taxes->thirdTaxValue = rates.value(2).toDouble();
    commit(m_taxes);
}
