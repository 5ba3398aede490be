/*
 * Registers a collation and a two-argument like() on one connection; each connection that needs
 * them must be given them anew. SQLite runs the operator LIKE through that function, so replacing
 * it changes every plain LIKE there, while one with ESCAPE takes three arguments and stays as
 * built in.
 */
#include "platform/sql/SqlNames.h"

#include "platform/text/Names.h"

#include <sqlite3.h>

namespace {

int compareNames(void *, int sizeA, const void *a, int sizeB, const void *b) {
    return names::compare(QString::fromUtf8(static_cast<const char *>(a), sizeA),
                          QString::fromUtf8(static_cast<const char *>(b), sizeB));
}

// The text must be fetched before its size: a number is turned into text by the first call, so 42
// then counts 2 bytes.
QString folded(sqlite3_value *value) {
    const auto *text = reinterpret_cast<const char *>(sqlite3_value_text(value));
    return names::folded(QString::fromUtf8(text, sqlite3_value_bytes(value)));
}

// like(pattern, text), which runs for each row of a search.
void like(sqlite3_context *context, int, sqlite3_value **values) {
    // Without a result set, the answer is NULL, as with the built-in LIKE.
    if (sqlite3_value_type(values[0]) == SQLITE_NULL || sqlite3_value_type(values[1]) == SQLITE_NULL)
        return;
    auto *pattern = static_cast<QString *>(sqlite3_get_auxdata(context, 0));
    if (!pattern) {
        pattern = new QString(folded(values[0]));
        sqlite3_set_auxdata(context, 0, pattern, [](void *kept) { delete static_cast<QString *>(kept); });
        // SQLite may drop the kept pattern at once and delete it, so the pointer is fetched again.
        // If it is gone, the pattern is folded anew for this row.
        pattern = static_cast<QString *>(sqlite3_get_auxdata(context, 0));
    }
    const QString &wanted = pattern ? *pattern : folded(values[0]);
    sqlite3_result_int(context, names::matches(wanted, folded(values[1])));
}

} // namespace

int addNameRules(sqlite3 *database) {
    const int result = sqlite3_create_collation(database, "NAMES", SQLITE_UTF8, nullptr, compareNames);
    if (result != SQLITE_OK)
        return result;
    return sqlite3_create_function(database, "like", 2, SQLITE_UTF8 | SQLITE_DETERMINISTIC | SQLITE_INNOCUOUS,
                                   nullptr, like, nullptr, nullptr);
}
