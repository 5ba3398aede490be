#include "platform/xml/Xml.h"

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

struct TextWriter : pugi::xml_writer {
    std::string text;
    void write(const void *data, size_t size) override { text.append(static_cast<const char *>(data), size); }
};

} // namespace

XmlDocument::XmlDocument()
    : m_document(std::make_unique<pugi::xml_document>()) {}

XmlDocument XmlDocument::parse(const QByteArray &utf8) {
    XmlDocument result;
    const auto outcome = result.m_document->load_buffer(utf8.constData(), static_cast<size_t>(utf8.size()),
                                                        pugi::parse_default | pugi::parse_ws_pcdata);
    if (!outcome) {
        result.m_document->reset();
        result.m_error = QStringLiteral("%1 at character %2")
                             .arg(QString::fromLatin1(outcome.description()))
                             .arg(outcome.offset);
    } else if (!result.root()) {
        result.m_error = QStringLiteral("The document has no element");
    }
    return result;
}

namespace xml {

std::string_view bytes(XmlElement element, std::string &joined) {
    const XmlElement only = element.first_child();
    if (!only.next_sibling())
        return only.value();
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
    // Written in one line, the only carriage returns are those of the texts; bare, they would be read back
    // as line feeds.
    return QString::fromStdString(writer.text).replace(QLatin1Char('\r'), QLatin1String("&#13;"));
}

} // namespace xml
