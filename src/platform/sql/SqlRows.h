#pragma once

#include <QString>

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class SqlRow;

// The rows that a statement returned, copied out of the database in one block.
class SqlRows {
public:
    explicit SqlRows(std::vector<std::string> columnNames);

    int count() const { return m_columns.empty() ? 0 : static_cast<int>(m_cells.size() / m_columns.size()); }
    SqlRow operator[](int index) const;

    // The position of the first column of that name, in any letter case; -1 when there is none.
    int column(std::string_view name) const;

    // What a reader needs to know about these columns (the places of its fields, say), worked out once and
    // kept for the rows that follow. The key tells readers apart.
    const std::vector<int> &places(const void *reader, const std::function<std::vector<int>()> &find) const;

    // Filled by the connection, one value after another, row after row.
    void addNull() { m_cells.push_back({}); }
    void addInteger(int64_t value);
    void addReal(double value);
    void addText(std::string_view utf8);

private:
    friend class SqlRow;
    enum class Kind : uint32_t { Null, Integer, Real, Text };
    struct Cell {
        union {
            int64_t integer = 0;
            double real;
            uint64_t offset;
        };
        uint32_t size = 0;
        Kind kind = Kind::Null;
    };

    std::vector<std::string> m_columns;
    std::vector<int> m_sameName; // the next column of the same name, or -1
    std::vector<Cell> m_cells;
    std::string m_texts;
    mutable std::map<const void *, std::vector<int>> m_places;
};

// One row. Where a join brings a name several times, the first value that isn't NULL answers, so an ID
// survives a join that found nothing. A missing column and NULL read as 0 and "".
class SqlRow {
public:
    SqlRow(const SqlRows &rows, size_t firstCell)
        : m_rows(&rows)
        , m_first(firstCell) {}

    const SqlRows &rows() const { return *m_rows; }

    bool isNull(int column) const { return cell(column).kind == SqlRows::Kind::Null; }
    int64_t integer(int column) const;
    double real(int column) const;
    QString text(int column) const;
    // The text as it lies in the block; only for columns that hold text.
    std::string_view bytes(int column) const;

    bool isNull(std::string_view name) const { return isNull(m_rows->column(name)); }
    int64_t integer(std::string_view name) const { return integer(m_rows->column(name)); }
    double real(std::string_view name) const { return real(m_rows->column(name)); }
    QString text(std::string_view name) const { return text(m_rows->column(name)); }

private:
    const SqlRows::Cell &cell(int column) const;

    const SqlRows *m_rows;
    size_t m_first;
};

inline SqlRow SqlRows::operator[](int index) const {
    return {*this, static_cast<size_t>(index) * m_columns.size()};
}
