#pragma once

#include "records/tools/Decimal.h"

#include <array>

// The few steps that all sums of money are made of. Where they round decides the cents.
namespace money {

// The amount in cents, as it is shown and charged.
inline double toCents(const Decimal &amount) {
    return Decimal(amount).round().numberValue();
}
inline double toCents(double amount) {
    return toCents(Decimal(amount));
}

// So many percent of the amount. Both the rate and the result have seven places.
inline Decimal percentOf(const Decimal &amount, double percent) {
    if (percent == 0) // most discounts, and the second and third tax of most studios
        return Decimal::ZERO;
    return amount.multiply(Decimal(percent).divide(Decimal::HUNDRED));
}
inline double percentOf(double amount, double percent) {
    return percentOf(Decimal(amount), percent).numberValue();
}

inline double sum(double a, double b) {
    return a + b;
}
inline Decimal sum(const Decimal &a, const Decimal &b) {
    return a.add(b);
}

// Which taxes are levied on the taxes before them.
struct PiggyBack {
    bool firstSecond = false;
    bool secondThird = false; // on the first one too
};

// The three taxes on an amount; `tax` gives one of them, counted from 0, on its own base.
template <class Amount, class Tax>
std::array<Amount, 3> threeTaxes(const Amount &base, PiggyBack piggyBack, Tax tax) {
    const Amount first = tax(0, base);
    const Amount second = tax(1, piggyBack.firstSecond ? sum(base, first) : base);
    return {first, second, tax(2, piggyBack.secondThird ? sum(sum(base, first), second) : base)};
}

} // namespace money
