/*
 * Parses an answer, checks that it belongs to the operation that was asked for, and finds the
 * element under which its records stand. They may stand in the message itself or in a further
 * document that the message holds as text. Readers of records needn't know which, while text()
 * goes back to the outer message.
 */
#include "service/ServiceAnswer.h"

#include "platform/soap/SoapFault.h"
#include "platform/text/Numbers.h"

#include <algorithm>

namespace {

// The users' service has two names for some downloads, and may answer to one with the other.
constexpr std::pair<const char *, const char *> OlderNames[] = {
    {"getCountAfterTimestamp", "getUserCountAfterTimestamp"},
    {"getPagedAfterTimestamp", "getUsersAfterTimestamp"},
    {"getCountDeletedAfterTimestamp", "getDeletedUserCountAfterTimestamp"},
    {"getPagedDeletedAfterTimestamp", "getDeletedUsersAfterTimestamp"},
};

// This works one way only: getUsersAfterTimestamp is accepted as the answer to
// getPagedAfterTimestamp, but not the reverse.
bool isSame(const QString &asked, const QString &answered) {
    return asked == answered || std::ranges::any_of(OlderNames, [&](const auto &names) {
               return asked == QLatin1String(names.first) && answered == QLatin1String(names.second);
           });
}

} // namespace

ServiceAnswer ServiceAnswer::read(const QString &document, const QString &operation) {
    ServiceAnswer answer;
    answer.m_document = XmlDocument::parse(document);
    const XmlElement root = answer.m_document.root();
    if (!isSame(operation, xml::text(root.child("operation"))))
        throw SoapFault(QStringLiteral("The online service's answer can't be read"), SoapFault::Unreadable);
    answer.code = numbers::leadingInt(root.child_value("code"));
    answer.m_message = root.child("message");
    if (!xml::hasChildElements(answer.m_message)) {
        // The inner document has to be kept as a member, since m_message then points into it.
        // Where the text has no root element, the message stays the outer one.
        answer.m_inner = XmlDocument::parse(xml::text(answer.m_message));
        if (answer.m_inner.root())
            answer.m_message = answer.m_inner.root();
    }
    return answer;
}

QString ServiceAnswer::text() const {
    const XmlElement message = m_document.root().child("message");
    return xml::hasChildElements(message) ? xml::markup(message) : xml::text(message);
}
