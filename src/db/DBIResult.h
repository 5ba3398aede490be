#pragma once

#include "db/DBIStatement.h"

#include <any>

// How a statement ended.
struct DBIResult {
    int result = 0; // 1 when it succeeded
    DBIStatement statement = {};
    SqlAnswer sqlResult = {}; // with the error, if there was one
    std::any returnData = {};
    QString alternateErrorMessage = {}; // where no statement ran
};
