#pragma once

#include <QString>

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class SqlRow;

// The columns of a statement, the same for all its answers.
class SqlColumns {
public:
    explicit SqlColumns(std::vector<std::string> names);

    size_t count() const { return m_names.size(); }
    // The position of the first column of that name, in any letter case; -1 when there is none.
    int find(std::string_view name) const;
    // The next column of the same name, or -1.
    int sameName(int column) const { return m_sameName[static_cast<size_t>(column)]; }

    // What a reader has worked out for these columns, such as the places of its fields: done by `find` once
    // and kept for the rows that follow. Readers are told apart by their address. Main loop only.
    const std::vector<int> &places(const void *reader, const std::function<std::vector<int>()> &find) const;

private:
    std::vector<std::string> m_names;
    std::vector<int> m_sameName;
    mutable std::map<const void *, std::vector<int>> m_places;
};

// The rows that a statement returned, copied out of the database.
class SqlRows {
public:
    explicit SqlRows(std::shared_ptr<const SqlColumns> columns);

    int count() const;
    SqlRow operator[](int index) const;
    const SqlColumns &columns() const { return *m_columns; }

    // Filled by the connection, one value after another, row after row.
    void addNull() { add({}); }
    void addInteger(int64_t value) { add({.integer = value, .kind = Kind::Integer}); }
    void addReal(double value) { add({.real = value, .kind = Kind::Real}); }
    void addText(std::string_view utf8) {
        add({.offset = m_texts.size(), .size = static_cast<uint32_t>(utf8.size()), .kind = Kind::Text});
        m_texts += utf8;
    }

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

    // One vector for all rows would copy them again and again as it grows.
    static constexpr size_t RowsPerBlock = 512;
    void add(Cell cell) {
        const size_t full = RowsPerBlock * m_columns->count();
        if (m_blocks.back().size() == full)
            m_blocks.emplace_back().reserve(full);
        m_blocks.back().push_back(cell);
    }

    std::shared_ptr<const SqlColumns> m_columns;
    std::vector<std::vector<Cell>> m_blocks;
    std::string m_texts;
};

// One row. Where a join brings a name several times, the first value that isn't NULL answers, so an ID
// survives a join that found nothing. A missing column and NULL read as 0 and "".
class SqlRow {
public:
    SqlRow(const SqlRows &rows, const SqlRows::Cell *cells)
        : m_rows(&rows)
        , m_cells(cells) {}

    const SqlColumns &columns() const { return m_rows->columns(); }

    bool isNull(int column) const { return cell(column).kind == SqlRows::Kind::Null; }
    int64_t integer(int column) const;
    double real(int column) const;
    QString text(int column) const;

    bool isNull(std::string_view name) const { return isNull(columns().find(name)); }
    int64_t integer(std::string_view name) const { return integer(columns().find(name)); }
    double real(std::string_view name) const { return real(columns().find(name)); }
    QString text(std::string_view name) const { return text(columns().find(name)); }

private:
    const SqlRows::Cell &cell(int column) const;
    // The text as it lies here; only for columns that hold text.
    std::string_view bytes(int column) const;

    const SqlRows *m_rows;
    const SqlRows::Cell *m_cells;
};

inline SqlRow SqlRows::operator[](int index) const {
    const auto row = static_cast<size_t>(index);
    return {*this, &m_blocks[row / RowsPerBlock][row % RowsPerBlock * m_columns->count()]};
}
