/*
 * Shows a discount and answers only if it was changed. The amount is compared as text, so the same
 * number written differently counts as a change. An untouched one skips typedAmount() and thus its
 * hint.
 */
#include "ui/callouts/sales/DiscountCallout.h"

#include "platform/text/Numbers.h"
#include "ui/callouts/TypedAmount.h"

QString DiscountCallout::amount() const {
    return numbers::toText(m_discount.amount);
}

void DiscountCallout::save(const QString &amount, int method, int applied) {
    const bool untouched =
        amount == this->amount() && method == m_discount.method && applied == m_discount.applied;
    const auto typed = untouched ? std::nullopt : typedAmount(m_shell, amount);
    if (typed)
        commit(
            {*typed, method == Discount::ByPercentage ? Discount::ByPercentage : Discount::ByValue, applied});
    else
        back();
}
