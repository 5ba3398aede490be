#include "platform/xml/Xml.h"

#include <cstring>

namespace {

std::string carriable(const QString &text) {
    std::string bytes = text.toStdString();
    std::erase_if(bytes, [](char c) {
        const auto byte = static_cast<unsigned char>(c);
        return byte < 0x20 && c != '\t' && c != '\n' && c != '\r';
    });
    // U+FFFE and U+FFFF, the two code points above the control characters that XML excludes.
    for (const std::string_view excluded : {"\xEF\xBF\xBE", "\xEF\xBF\xBF"})
        for (auto at = bytes.find(excluded); at != std::string::npos; at = bytes.find(excluded, at))
            bytes.erase(at, excluded.size());
    return bytes;
}

// Deeper documents are refused, so that recursive functions can't exhaust the stack. Records need few levels.
constexpr int MostLevels = 500;

// Whether the element has descendants more than `levels` below it. `end` is where its bytes end: each level
// takes at least "<a></a>", so nearly all elements are too short to be searched.
bool isDeeper(XmlElement element, ptrdiff_t end, int levels) {
    if (end - element.offset_debug() < 7 * levels)
        return false;
    if (levels == 0)
        return true;
    for (XmlElement child = element.first_child(), next; child; child = next) {
        next = child.next_sibling();
        if (isDeeper(child, next ? next.offset_debug() : end, levels - 1))
            return true;
    }
    return false;
}

struct TextWriter : pugi::xml_writer {
    std::string text;
    void write(const void *data, size_t size) override { text.append(static_cast<const char *>(data), size); }
};

} // namespace

XmlDocument::XmlDocument()
    : m_document(std::make_unique<pugi::xml_document>()) {}

XmlDocument XmlDocument::parse(QByteArray utf8) {
    XmlDocument result;
    result.m_bytes = std::move(utf8);
    const auto size = static_cast<size_t>(result.m_bytes.size());
    // Checked first, since parsing changes the bytes.
    const bool isUtf8 = QUtf8StringView(result.m_bytes).isValidUtf8();
    const auto outcome = result.m_document->load_buffer_inplace(
        result.m_bytes.data(), size, pugi::parse_default | pugi::parse_ws_pcdata | pugi::parse_doctype);
    if (!outcome)
        result.m_error = QStringLiteral("%1 at character %2")
                             .arg(QString::fromLatin1(outcome.description()))
                             .arg(outcome.offset);
    else if (!result.root())
        result.m_error = QStringLiteral("The document has no element");
    else if (result.root().next_sibling())
        result.m_error = QStringLiteral("The document goes on after its end");
    else if (outcome.encoding == pugi::encoding_utf8 && !isUtf8)
        result.m_error = QStringLiteral("The document's text is in another encoding than it says");
    // The parser doesn't replace entities that the document declares: texts would hold their names.
    else if (std::strstr(result.m_document->first_child().value(), "<!ENTITY"))
        result.m_error = QStringLiteral("The document has entities of its own");
    // Text in another encoding can take up to twice the bytes once it is parsed.
    else if (isDeeper(result.root(), 2 * result.m_bytes.size(), MostLevels))
        result.m_error = QStringLiteral("The document's elements are nested too deeply");
    if (!result.m_error.isEmpty())
        result.m_document->reset();
    return result;
}

namespace xml {

std::string_view joinedBytes(XmlElement element, std::string &joined) {
    joined.clear();
    for (const XmlElement piece : element)
        if (piece.type() == pugi::node_pcdata || piece.type() == pugi::node_cdata)
            joined += piece.value();
    return joined;
}

QString text(XmlElement element) {
    std::string joined;
    const std::string_view utf8 = bytes(element, joined);
    return utf8.empty() ? QStringLiteral("")
                        : QString::fromUtf8(utf8.data(), static_cast<qsizetype>(utf8.size()));
}

bool hasChildElements(XmlElement element) {
    return element.find_child([](XmlElement child) { return child.type() == pugi::node_element; });
}

void addText(XmlElement element, const QString &text) {
    if (!text.isEmpty())
        element.append_child(pugi::node_pcdata).set_value(carriable(text).c_str());
}

XmlElement add(XmlElement parent, const char *name, const QString &text) {
    const XmlElement element = parent.append_child(name);
    addText(element, text);
    return element;
}

void setAttribute(XmlElement element, const char *name, const QString &text) {
    element.append_attribute(name).set_value(carriable(text).c_str());
}

QString markup(XmlElement element) {
    TextWriter writer;
    element.print(writer, "", pugi::format_raw | pugi::format_no_declaration);
    // Carriage returns stand only in texts, since the markup is a single line. Unescaped, they would be read
    // back as line feeds.
    return QString::fromStdString(writer.text).replace(QLatin1Char('\r'), QLatin1String("&#13;"));
}

} // namespace xml
