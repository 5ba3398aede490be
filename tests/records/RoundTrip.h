#pragma once

#include "records/RecordTable.h"

#include <QSet>

#include <gtest/gtest.h>

// A record kind for the round-trip tests: every field of its table is set, sent through the service's XML
// and through a row of the seed's table, and must come back.
struct RoundTripKind {
    const char *name;
    RecordPtr (*make)();
    const char *sqlTable = nullptr; // none for kinds that aren't stored
    QSet<QByteArray> except = {};   // fields with a rule of their own, tested by themselves
};

template <class R>
RecordPtr makeRecord() {
    return std::make_shared<R>();
}

void PrintTo(const RoundTripKind &kind, std::ostream *out);

class RoundTripTest : public testing::TestWithParam<RoundTripKind> {};
class RowRoundTripTest : public testing::TestWithParam<RoundTripKind> {};

std::vector<RoundTripKind> storedKinds(std::vector<RoundTripKind> kinds);

// Adds the kinds of one area: ROUND_TRIPS(AddressBook, {"Tag", makeRecord<Tag>, "tbltags"}, ...)
#define ROUND_TRIPS(area, ...)                                                                               \
    ADD_ROUND_TRIPS(area, RoundTripTest, std::vector<RoundTripKind>{__VA_ARGS__});                           \
    ADD_ROUND_TRIPS(area, RowRoundTripTest, storedKinds({__VA_ARGS__}))

#define ADD_ROUND_TRIPS(area, suite, ...)                                                                    \
    INSTANTIATE_TEST_SUITE_P(area, suite, testing::ValuesIn(__VA_ARGS__),                                    \
                             [](const auto &info) { return std::string(info.param.name); })
