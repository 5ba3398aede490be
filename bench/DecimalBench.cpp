/*
 * Times one tax calculation, price times rate over 100 and then rounded, done with Decimal and
 * with Boost's 50-digit decimal float. Both functions plug into the same loop, which steps through
 * the two tables of eight together, so both sides get the same pairs.
 */
#include "records/tools/Decimal.h"

#include <benchmark/benchmark.h>
#include <boost/multiprecision/cpp_dec_float.hpp>

#include <array>

namespace {

constexpr std::array PRICES{49.99, 2.12, 120.0, 1899.5, 0.35, 14.997, 135.47435, 12345.67};
constexpr std::array RATES{8.25, 1.5, 7.0, 19.0, 6.625, 10.0, 5.0, 0.5};

double taxInCents(double price, double rate) {
    return Decimal(price).multiply(Decimal(rate).divide(Decimal::HUNDRED)).round().numberValue();
}

double taxInCentsByFloat(double price, double rate) {
    using Float = boost::multiprecision::cpp_dec_float_50;
    static const Float hundred(100);
    const Float tax = Float(price) * (Float(rate) / hundred);
    // For 49.99 at 8.25 the tax is 4.124175; times 100 it rounds to 412, which gives 4.12.
    return Float(round(tax * hundred) / hundred).convert_to<double>();
}

template <double tax(double, double)>
void taxes(benchmark::State &state) {
    size_t i = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(tax(PRICES[i % PRICES.size()], RATES[i % RATES.size()]));
        ++i;
    }
}

} // namespace

BENCHMARK(taxes<taxInCents>)->Name("Tax/Decimal");
BENCHMARK(taxes<taxInCentsByFloat>)->Name("Tax/cpp_dec_float_50");

BENCHMARK_MAIN();
