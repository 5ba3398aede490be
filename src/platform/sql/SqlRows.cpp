/*
 * Keeps the rows of an answer as typed cells in blocks, with all text in one string, and converts
 * a value only when it is read. Columns of the same name are linked from left to right, and every
 * read follows that chain to the first value that isn't NULL.
 */
#include "platform/sql/SqlRows.h"

#include "platform/text/Numbers.h"

#include <algorithm>

namespace {

// Folds only A to Z, by adding 32 ('A' is 65, 'a' is 97). The bytes of other UTF-8 letters must
// match exactly.
bool sameName(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

} // namespace

SqlColumns::SqlColumns(std::vector<std::string> names)
    : m_names(std::move(names))
    , m_sameName(m_names.size(), -1) {
    // Each column points to the next one of its name: ID, Name, id, ID gives 2, -1, 3, -1. The
    // links only lead to the right, so following them always ends.
    for (size_t i = 0; i < m_names.size(); ++i)
        for (size_t next = i + 1; next < m_names.size() && m_sameName[i] < 0; ++next)
            if (::sameName(m_names[i], m_names[next]))
                m_sameName[i] = static_cast<int>(next);
}

int SqlColumns::find(std::string_view name) const {
    const auto found =
        std::ranges::find_if(m_names, [&](const auto &column) { return ::sameName(column, name); });
    return found == m_names.end() ? -1 : static_cast<int>(found - m_names.begin());
}

// The reference stays valid when other readers are added, as a map doesn't move its entries. No
// other reader may take over an address while these columns live, or it would get the places of
// the former.
const std::vector<int> &SqlColumns::places(const void *reader,
                                           const std::function<std::vector<int>()> &find) const {
    const auto known = m_places.find(reader);
    return known != m_places.end() ? known->second : m_places.emplace(reader, find()).first->second;
}

// Starts with one empty block, because add() and count() look at the last one without asking.
SqlRows::SqlRows(std::shared_ptr<const SqlColumns> columns)
    : m_columns(std::move(columns))
    , m_blocks(1) {}

int SqlRows::count() const {
    const size_t columns = m_columns->count();
    if (columns == 0)
        return 0;
    // All blocks but the last are full: with 3 blocks, 4 columns and 40 cells in the last, there
    // are 2 * 512 + 10 = 1034 rows.
    return static_cast<int>((m_blocks.size() - 1) * RowsPerBlock + m_blocks.back().size() / columns);
}

const SqlRows::Cell &SqlRow::cell(int column) const {
    static const SqlRows::Cell missing{};
    // A missing column comes as -1 and skips the loop. If ID is NULL in column 0 and 7 in column
    // 3, asking for column 0 gives the 7.
    for (; column >= 0; column = columns().sameName(column)) {
        const SqlRows::Cell &cell = m_cells[column];
        if (cell.kind != SqlRows::Kind::Null)
            return cell;
    }
    return missing;
}

std::string_view SqlRow::bytes(int column) const {
    const SqlRows::Cell &found = cell(column);
    // Cells hold an offset instead of a pointer, since the string may move while rows are added.
    return found.kind == SqlRows::Kind::Text
               ? std::string_view(m_rows->m_texts).substr(found.offset, found.size)
               : std::string_view();
}

int64_t SqlRow::integer(int column) const {
    const SqlRows::Cell &found = cell(column);
    switch (found.kind) {
    case SqlRows::Kind::Integer:
        return found.integer;
    case SqlRows::Kind::Real:
        return numbers::toInt64(found.real);
    case SqlRows::Kind::Text:
        // Follows the chain again from the same column and so reaches the same cell.
        return numbers::toInt64(bytes(column));
    case SqlRows::Kind::Null:
        break;
    }
    return 0;
}

double SqlRow::real(int column) const {
    const SqlRows::Cell &found = cell(column);
    switch (found.kind) {
    case SqlRows::Kind::Integer:
        return static_cast<double>(found.integer);
    case SqlRows::Kind::Real:
        return found.real;
    case SqlRows::Kind::Text:
        return numbers::toDouble(bytes(column));
    case SqlRows::Kind::Null:
        break;
    }
    return 0;
}

QString SqlRow::text(int column) const {
    const SqlRows::Cell &found = cell(column);
    switch (found.kind) {
    case SqlRows::Kind::Integer:
        return numbers::toText(static_cast<qint64>(found.integer));
    case SqlRows::Kind::Real:
        return numbers::toText(found.real);
    case SqlRows::Kind::Text:
        if (found.size != 0)
            return QString::fromUtf8(m_rows->m_texts.data() + found.offset,
                                     static_cast<qsizetype>(found.size));
        break;
    case SqlRows::Kind::Null:
        break;
    }
    // Empty, but not null in the sense of QString::isNull(); NULL, a missing column and empty text
    // all end here.
    return QStringLiteral("");
}
