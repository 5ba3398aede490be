#pragma once

#include <QString>

// Small text tools. Nothing here knows patterns: what is searched is searched as it stands.
struct StringHelper {
    // An empty search text puts the replacement between every two characters.
    QString replace(const QString &text, const QString &search, const QString &replacement) const;

    QString stringToCharacter(const QString &text) const { return text.left(1); }

    // Without the run of the character at the start, at the end, or at both; only the first character of a
    // longer argument counts.
    QString trimFront(const QString &text, const QString &character) const;
    QString trimBack(const QString &text, const QString &character) const;
    QString trim(const QString &text, const QString &character) const {
        return trimBack(trimFront(text, character), character);
    }

    // The five characters that are special in XML and HTML, as entities and back, one level deep.
    QString toHtmlEntities(const QString &text) const;
    QString fromHtmlEntities(const QString &text) const;
};
