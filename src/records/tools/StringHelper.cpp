/*
 * Replaces, trims and escapes text by literal comparison and returns new strings, leaving the
 * arguments unchanged. Both entity methods walk the same table, in opposite directions.
 */
#include "records/tools/StringHelper.h"

#include <QStringList>

#include <iterator>
#include <utility>

namespace {

// The ampersand comes first when escaping and last when unescaping, so the one undoes the other.
constexpr std::pair<const char *, const char *> Entities[] = {
    {"&", "&amp;"}, {"\"", "&quot;"}, {"'", "&apos;"}, {"<", "&lt;"}, {">", "&gt;"}};

} // namespace

QString StringHelper::replace(const QString &text, const QString &search, const QString &replacement) const {
    if (!search.isEmpty())
        return QString(text).replace(search, replacement);
    // Splitting at an empty separator also yields an empty part at each end, which SkipEmptyParts
    // drops, so "abc" with "-" gives "a-b-c".
    return text.isEmpty() ? text : text.split(QString(), Qt::SkipEmptyParts).join(replacement);
}

QString StringHelper::trimFront(const QString &text, const QString &character) const {
    qsizetype start = 0;
    // The test for an empty character comes first because character[0] needs at least one.
    while (!character.isEmpty() && start < text.size() && text[start] == character[0])
        ++start;
    return text.mid(start);
}

QString StringHelper::trimBack(const QString &text, const QString &character) const {
    qsizetype end = text.size();
    while (!character.isEmpty() && end > 0 && text[end - 1] == character[0])
        --end;
    return text.left(end);
}

QString StringHelper::toHtmlEntities(const QString &text) const {
    QString escaped = text;
    for (const auto &[character, entity] : Entities)
        escaped.replace(QLatin1String(character), QLatin1String(entity));
    return escaped;
}

QString StringHelper::fromHtmlEntities(const QString &text) const {
    QString plain = text;
    // Going backwards turns "&amp;lt;" into "&lt;"; with the ampersand first it would end up as
    // "<".
    for (auto pair = std::rbegin(Entities); pair != std::rend(Entities); ++pair)
        plain.replace(QLatin1String(pair->second), QLatin1String(pair->first));
    return plain;
}
