#pragma once

#include <QString>

#include <pugixml.hpp>

#include <bit>
#include <memory>
#include <string_view>

// An element of a document; it lives as long as the document does. A missing element is an empty one.
using XmlElement = pugi::xml_node;

// A document that owns its elements.
class XmlDocument {
public:
    XmlDocument();

    // Reads a whole document. Text that is cut off or not well-formed gives a document without a root
    // element, and error() says what is wrong and where.
    // Bytes that are handed over with std::move aren't copied.
    static XmlDocument parse(QByteArray utf8);
    // Parses a text. The byte order mark in front overrides the encoding that it may declare.
    static XmlDocument parse(const QString &text) { return parse("\xEF\xBB\xBF" + text.toUtf8()); }

    XmlElement root() const { return m_document->document_element(); }
    XmlElement addRoot(const char *name) { return m_document->append_child(name); }
    // The node above the root, to which a new root element is appended.
    XmlElement top() const { return *m_document; }
    const QString &error() const { return m_error; }

private:
    QByteArray m_bytes; // what the elements' texts point into
    std::unique_ptr<pugi::xml_document> m_document;
    QString m_error;
};

namespace xml {

// Whether the element is there. Saves the call into the library, for loops over whole documents.
inline bool exists(XmlElement element) {
    return std::bit_cast<const void *>(element) != nullptr;
}

// The text inside an element; "" for an element that isn't there.
QString text(XmlElement element);
// The same as UTF-8, without a copy unless the text stands in several pieces; those are joined in `joined`.
std::string_view joinedBytes(XmlElement element, std::string &joined);
inline std::string_view bytes(XmlElement element, std::string &joined) {
    const XmlElement only = element.first_child();
    if (!exists(only))
        return {};
    return exists(only.next_sibling()) ? joinedBytes(element, joined) : only.value();
}

bool hasChildElements(XmlElement element);

// Adds a child that holds the text. Characters that no XML document can carry are left out: one of them,
// pasted into a note, would make the whole document unreadable for its receiver.
XmlElement add(XmlElement parent, const char *name, const QString &text);
void addText(XmlElement element, const QString &text);
void setAttribute(XmlElement element, const char *name, const QString &text);

// An element's whole markup, its own tag included, in one line.
QString markup(XmlElement element);

} // namespace xml
