/*
 * Turns a WSDL document into a table of operations, builds SOAP requests from it and takes the
 * result out of an answer. read() follows the document's references from a service's port to
 * binding, port type, message and, outside rpc style, the schema, filling m_operations and the
 * endpoint. request() and action() look an operation up there through known(), which throws for a
 * name the table lacks; result() works on the answer alone. A lookup that finds nothing gives a
 * null element, whose children and attributes are empty in turn, so the long chains of lookups
 * need no checks between their steps.
 */
#include "platform/soap/SoapDescription.h"

#include "platform/soap/SoapFault.h"
#include "platform/text/Numbers.h"

#include <QHostAddress>

namespace {

constexpr const char *Envelope = "http://schemas.xmlsoap.org/soap/envelope/";
constexpr const char *Encoding = "http://schemas.xmlsoap.org/soap/encoding/";

// The documents use prefixes of their own choice.
std::string_view withoutPrefix(std::string_view name) {
    // Without a colon find() gives npos, and npos + 1 wraps round to 0, so the whole name comes
    // back: "tns:Login" gives "Login", and "Login" stays as it is.
    return name.substr(name.find(':') + 1);
}

auto named(std::string_view name) {
    // The lambda keeps a view, not a copy, so the text behind the name has to outlive it.
    return [name](XmlElement element) { return withoutPrefix(element.name()) == name; };
}

XmlElement child(XmlElement parent, std::string_view name) {
    return parent.find_child(named(name));
}

// The child of that kind whose attribute "name" is the name, with or without a prefix.
XmlElement child(XmlElement parent, std::string_view kind, std::string_view name) {
    return parent.find_child([&](XmlElement element) {
        return named(kind)(element) && element.attribute("name").value() == withoutPrefix(name);
    });
}

QString attribute(XmlElement element, const char *name) {
    return QString::fromUtf8(element.attribute(name).value());
}

// The element that the schemas declare under that name, and its schema.
XmlElement declared(XmlElement definitions, std::string_view kind, std::string_view name) {
    // Looks at direct children of each schema, so the parent of what it returns is the schema
    // itself; read() takes the namespace from there. The first match wins.
    for (const XmlElement schema : child(definitions, "types"))
        if (const XmlElement found = child(schema, kind, name))
            return found;
    return {};
}

// The address of the calls: over https when the description came over it, except on this machine.
QUrl safe(QUrl endpoint, const QUrl &described) {
    // QHostAddress doesn't resolve names, hence the comparison with "localhost" beside the one for
    // addresses such as 127.0.0.1.
    const QString host = endpoint.host();
    const bool isHere = host == QLatin1String("localhost") || QHostAddress(host).isLoopback();
    if (described.scheme() == QLatin1String("https") && endpoint.scheme() == QLatin1String("http") &&
        !isHere) {
        endpoint.setScheme(QStringLiteral("https"));
        if (endpoint.port() == 80)
            endpoint.setPort(-1);
    }
    return endpoint;
}

} // namespace

SoapArgument::SoapArgument(qint64 number)
    : text(numbers::toText(number)) {}

SoapDescription SoapDescription::read(const XmlDocument &document, const QUrl &address) {
    const XmlElement definitions = document.root();
    SoapDescription description;
    // A service may offer other bindings as well; the one whose port has a SOAP address counts.
    XmlElement binding;
    // Once a binding is found, later ports are passed over. If a port has an address but its
    // binding isn't there, the next port with an address replaces the endpoint as well.
    for (const XmlElement port : child(definitions, "service")) {
        const XmlElement address = child(port, "address");
        if (!address || binding)
            continue;
        description.endpoint = QUrl(attribute(address, "location"));
        binding = child(definitions, "binding", port.attribute("binding").value());
    }
    const XmlElement portType = child(definitions, "portType", binding.attribute("type").value());
    const std::string_view commonStyle = child(binding, "binding").attribute("style").as_string("document");

    for (const XmlElement bound : binding) {
        if (!named("operation")(bound))
            continue;
        const XmlElement settings = child(bound, "operation"), body = child(child(bound, "input"), "body");
        const XmlElement operation = child(portType, "operation", bound.attribute("name").value());
        const XmlElement message =
            child(definitions, "message", child(operation, "input").attribute("message").value());
        Operation known{.action = attribute(settings, "soapAction"),
                        .space = attribute(body, "namespace"),
                        .isEncoded = std::string_view(body.attribute("use").value()) == "encoded"};
        QString name = attribute(bound, "name");
        // In rpc style the parts of the message are the arguments themselves. Otherwise both
        // values are replaced below.
        XmlElement parameters = message;
        const char *kind = "part";
        // The operation's own style goes before that of the binding. data() ends in a zero here
        // because the view covers a whole attribute value or the literal.
        const std::string_view style = settings.attribute("style").as_string(commonStyle.data());
        if (style != "rpc") {
            // One element holds all arguments; it may have a type of its own or a named one.
            const XmlElement element =
                declared(definitions, "element", child(message, "part").attribute("element").value());
            XmlElement type = child(element, "complexType");
            if (!type)
                type = declared(definitions, "complexType", element.attribute("type").value());
            parameters = child(type, "sequence");
            kind = "element";
            // The arguments' element belongs to the namespace of its schema, which replaces the
            // one read from the body above.
            known.space = attribute(element.parent(), "targetNamespace");
            known.argumentsInSpace =
                attribute(element.parent(), "elementFormDefault") == QLatin1String("qualified");
        }
        // Children of another kind, such as annotations, are no arguments. Types lose their
        // prefix, "xsd:int" becoming "int", because request() declares and writes its own.
        for (const XmlElement parameter : parameters)
            if (named(kind)(parameter))
                known.parameters.append(
                    {attribute(parameter, "name"), attribute(parameter, "type").section(u':', -1)});
        // Of several operations with one name, the last one stays.
        description.m_operations.insert(name, known);
    }
    description.endpoint = safe(description.endpoint, address);
    if (!description.endpoint.isValid() || description.m_operations.isEmpty())
        throw SoapFault(QStringLiteral("The online service doesn't describe itself"));
    return description;
}

const SoapDescription::Operation &SoapDescription::known(const QString &operation) const {
    const auto found = m_operations.constFind(operation);
    if (found == m_operations.constEnd())
        throw SoapFault(QStringLiteral("The online service doesn't know \"%1\"").arg(operation));
    return *found;
}

QByteArray SoapDescription::action(const QString &operation) const {
    return '"' + known(operation).action.toUtf8() + '"';
}

QByteArray SoapDescription::request(const QString &name, const SoapArguments &arguments) const {
    const Operation &operation = known(name);
    // Arguments are matched by position, and the loop below indexes the parameters by argument, so
    // the counts have to agree first.
    if (operation.parameters.size() != arguments.size())
        throw SoapFault(QStringLiteral("The online service wants something else for \"%1\"").arg(name));

    XmlDocument document;
    XmlElement envelope = document.addRoot("soap:Envelope");
    xml::setAttribute(envelope, "xmlns:soap", QLatin1String(Envelope));
    if (operation.isEncoded) {
        xml::setAttribute(envelope, "xmlns:xsi", QStringLiteral("http://www.w3.org/2001/XMLSchema-instance"));
        xml::setAttribute(envelope, "xmlns:xsd", QStringLiteral("http://www.w3.org/2001/XMLSchema"));
        xml::setAttribute(envelope, "soap:encodingStyle", QLatin1String(Encoding));
    }
    XmlElement call = envelope.append_child("soap:Body").append_child(("call:" + name.toUtf8()).constData());
    xml::setAttribute(call, "xmlns:call", operation.space);
    for (qsizetype i = 0; i < arguments.size(); ++i) {
        const Parameter &parameter = operation.parameters[i];
        // The envelope declares no default namespace, so a name without a prefix is in none, as
        // schemas with unqualified elements want it.
        const QByteArray prefix = operation.argumentsInSpace ? "call:" : "";
        XmlElement value = call.append_child((prefix + parameter.name.toUtf8()).constData());
        // The parsed document ends with this statement, so its root is copied into the request.
        // Markup gets no xsi:type.
        if (arguments[i].isMarkup) {
            value.append_copy(XmlDocument::parse(arguments[i].text).root());
            continue;
        }
        if (operation.isEncoded)
            xml::setAttribute(value, "xsi:type", QLatin1String("xsd:") + parameter.type);
        xml::addText(value, arguments[i].text);
    }
    return xml::markup(document.root()).toUtf8();
}

QString SoapDescription::result(QByteArray answer) {
    // A Wi-Fi hotspot answers every request with its own log-in page.
    const bool isPage = answer.left(1000).toLower().contains("<html");
    // This moves the answer away, so the look for a page has to come first.
    const XmlDocument document = XmlDocument::parse(std::move(answer));
    const XmlElement body = child(document.root(), "Body");
    const XmlElement response =
        body.find_child([](XmlElement child) { return child.type() == pugi::node_element; });
    // Both cases have the same text; the kind differs, as a log-in page would meet another
    // question just the same.
    if (!response)
        throw SoapFault(QStringLiteral("The online service's answer can't be read"),
                        isPage ? SoapFault::Other : SoapFault::Unreadable);
    if (named("Fault")(response))
        throw SoapFault(QStringLiteral("The online service reports: ") +
                        xml::text(child(response, "faultstring")));
    const XmlElement value =
        response.find_child([](XmlElement child) { return child.type() == pugi::node_element; });
    // A value that holds elements is returned as the markup of the first one, any other as its
    // text: <r><return>42</return></r> gives "42", but <return><row/></return> gives the row's
    // markup. Testing the node type keeps white space from passing for an element.
    const XmlElement inner =
        value.find_child([](XmlElement child) { return child.type() == pugi::node_element; });
    return inner ? xml::markup(inner) : xml::text(value);
}
