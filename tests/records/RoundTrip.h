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

// Adds the kinds of one area: ROUND_TRIPS(AddressBook, {"Tag", makeRecord<Tag>, "tbltags"}, ...)
#define ROUND_TRIPS(area, ...)                                                                               \
    INSTANTIATE_TEST_SUITE_P(area, RoundTripTest,                                                            \
                             testing::ValuesIn(std::vector<RoundTripKind>{__VA_ARGS__}),                     \
                             [](const auto &info) { return std::string(info.param.name); })
