#pragma once

#include <QString>

// How people sort and look up names: by the rules of the user's language, without regard to letter case and
// to blanks in front. Lists and the database share these rules.
namespace names {

int compare(QStringView a, QStringView b);
// For sorting: `std::ranges::stable_sort(tags, names::before, &Tag::name)`.
inline constexpr auto before = [](QStringView a, QStringView b) { return compare(a, b) < 0; };

// The letter under which a name is filed: École stands under E, in Sweden Ängby under Ä. "" for an empty
// name.
QString initial(const QString &name);
// Whether a name is filed under that letter. Some letters are written in two ways.
bool standsUnder(const QString &letter, const QString &name);

// A name as people type it when they search: in small letters, without accents, with a plain apostrophe. Fold
// both the name and what was typed before comparing them.
QString folded(QString name);
// Whether a text matches a pattern in which "%" stands for any text and "_" for any character.
bool matches(const QString &pattern, const QString &text);

} // namespace names
