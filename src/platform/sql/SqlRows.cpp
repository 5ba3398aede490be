#include "platform/sql/SqlRows.h"

#include "platform/text/Numbers.h"

#include <algorithm>

namespace {

bool sameName(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

} // namespace

SqlRows::SqlRows(std::vector<std::string> columnNames)
    : m_columns(std::move(columnNames))
    , m_sameName(m_columns.size(), -1)
    , m_blocks(1) {
    for (size_t i = 0; i < m_columns.size(); ++i)
        for (size_t next = i + 1; next < m_columns.size() && m_sameName[i] < 0; ++next)
            if (sameName(m_columns[i], m_columns[next]))
                m_sameName[i] = static_cast<int>(next);
}

int SqlRows::count() const {
    if (m_columns.empty())
        return 0;
    return static_cast<int>((m_blocks.size() - 1) * RowsPerBlock + m_blocks.back().size() / m_columns.size());
}

int SqlRows::column(std::string_view name) const {
    const auto found =
        std::ranges::find_if(m_columns, [&](const auto &column) { return sameName(column, name); });
    return found == m_columns.end() ? -1 : static_cast<int>(found - m_columns.begin());
}

const std::vector<int> &SqlRows::places(const void *reader,
                                        const std::function<std::vector<int>()> &find) const {
    const auto known = m_places.find(reader);
    return known != m_places.end() ? known->second : m_places.emplace(reader, find()).first->second;
}

const SqlRows::Cell &SqlRow::cell(int column) const {
    static const SqlRows::Cell missing{};
    for (; column >= 0; column = m_rows->m_sameName[static_cast<size_t>(column)]) {
        const SqlRows::Cell &cell = m_cells[column];
        if (cell.kind != SqlRows::Kind::Null)
            return cell;
    }
    return missing;
}

std::string_view SqlRow::bytes(int column) const {
    const SqlRows::Cell &found = cell(column);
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
    return QStringLiteral("");
}
