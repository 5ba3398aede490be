#include "platform/text/Names.h"

#include <QCollator>
#include <QLocale>

#include <algorithm>

namespace names {
namespace {

const QCollator &collator() {
    // One for each thread, for it may not be shared.
    thread_local const QCollator collator = [] {
        const QLocale user;
        // The "C" locale knows no alphabet.
        QCollator made(user.language() == QLocale::C ? QLocale(QLocale::English) : user);
        made.setCaseSensitivity(Qt::CaseInsensitive);
        return made;
    }();
    return collator;
}

// The first character, as people count.
QString firstOf(const QString &text) {
    return text.left(!text.isEmpty() && text.front().isHighSurrogate() ? 2 : 1);
}

} // namespace

int compare(QStringView a, QStringView b) {
    return collator().compare(a.trimmed(), b.trimmed());
}

bool standsUnder(const QString &letter, const QString &name) {
    // No text that begins with the letter sorts behind this one.
    return !letter.isEmpty() && compare(name, letter) >= 0 && compare(name, letter + QChar(0xffff)) < 0;
}

QString initial(const QString &name) {
    const QString text = name.trimmed();
    const QString first = firstOf(text);
    const QString plain = firstOf(first.normalized(QString::NormalizationForm_D));
    for (const QString &letter : {plain, first, text.left(2)})
        if (standsUnder(letter, text)) {
            // A capital may be another letter: the Turkish i has a dot in both sizes.
            const QString capital = QLocale().toUpper(letter);
            return standsUnder(capital, text) ? capital : letter;
        }
    return first.toUpper();
}

QString folded(QString name) {
    // A search folds each name of the studio, and most are plain.
    if (std::ranges::all_of(name, [](QChar letter) { return letter < u'\x80'; })) {
        for (QChar &letter : name)
            if (letter >= u'A' && letter <= u'Z')
                letter = QChar(letter.unicode() + (u'a' - u'A'));
        return name;
    }
    constexpr auto isAccent = [](QChar mark) {
        return (mark >= u'\u0300' && mark < u'\u0370') || (mark >= u'\u064b' && mark < u'\u0660');
    };
    // These have no accent that could be taken off.
    constexpr std::u16string_view letters = u"ıøłđ’‘ʼ", typed = u"iold'''";
    name = name.normalized(QString::NormalizationForm_D).removeIf(isAccent).toCaseFolded();
    for (QChar &letter : name)
        if (const size_t found = letters.find(letter.unicode()); found != letters.npos)
            letter = typed[found];
    return name.replace(u'ß', QLatin1String("ss"));
}

bool matches(const QString &pattern, const QString &text) {
    // When the rest doesn't fit, the comparison goes on from the latest "%", one character further each time.
    qsizetype p = 0, t = 0, afterAny = -1, tried = 0;
    while (t < text.size()) {
        if (p < pattern.size() && pattern[p] == u'%') {
            afterAny = ++p;
            tried = t;
        } else if (p < pattern.size() && (pattern[p] == u'_' || pattern[p] == text[t])) {
            ++p;
            ++t;
        } else if (afterAny >= 0) {
            p = afterAny;
            t = ++tried;
        } else {
            return false;
        }
    }
    while (p < pattern.size() && pattern[p] == u'%')
        ++p;
    return p == pattern.size();
}

} // namespace names
