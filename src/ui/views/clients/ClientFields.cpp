/*
 * Describes the texts of a person as a table of fields, so that forms can be shown and read back
 * without naming each member. show turns a table into data for the screen, and take writes the
 * typed texts back by position. Both must therefore be given the same table.
 */
#include "ui/views/clients/ClientFields.h"

#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"

namespace {

// Each member pointer makes a plain function of its own, which fits the function pointer in
// ClientField. It returns a reference, so one function serves for reading and writing.
template <auto text>
QString &own(User &person) {
    return person.*text;
}

template <auto phone>
QString &number(User &person) {
    return (person.*phone)->regionalNumber;
}

template <auto text>
QString &home(User &person) {
    return (*person.homeAddress).*text;
}

constexpr int Number = Qt::ImhDialableCharactersOnly;
constexpr int Mail = Qt::ImhEmailCharactersOnly | Qt::ImhNoPredictiveText | Qt::ImhNoAutoUppercase;

} // namespace

const std::vector<ClientField> &ClientField::ofClient() {
    // Shares that follow one another add up to full rows: city, state and zip code take 1/2 + 1/4
    // + 1/4. The 2.0 matters, as 1 / 2 in whole numbers is 0.
    static const std::vector<ClientField> fields{
        {"Business name", own<&User::businessName>},
        {"First name", own<&User::firstName>, 1 / 2.0},
        {"Last name", own<&User::lastName>, 1 / 2.0},
        {"Home phone", number<&User::homePhone>, 1 / 3.0, Number},
        {"Work phone", number<&User::workPhone>, 1 / 3.0, Number},
        {"Cell phone", number<&User::cellPhone>, 1 / 3.0, Number},
        {"E-mail", own<&User::email>, 1, Mail},
        {"Street", home<&Address::street>},
        {"City", home<&Address::city>, 1 / 2.0},
        {"State", home<&Address::state>, 1 / 4.0},
        {"Zip code", home<&Address::zipCode>, 1 / 4.0},
        {"Notes", own<&User::notes>, 1, 0, true},
    };
    return fields;
}

const std::vector<ClientField> &ClientField::ofRelated() {
    static const std::vector<ClientField> fields{
        {"First name", own<&User::firstName>, 1 / 2.0},
        {"Last name", own<&User::lastName>, 1 / 2.0},
        {"E-mail", own<&User::email>, 1, Mail},
        {"Cell phone", number<&User::cellPhone>, 1 / 3.0, Number},
        {"Work phone", number<&User::workPhone>, 1 / 3.0, Number},
        {"Home phone", number<&User::homePhone>, 1 / 3.0, Number},
    };
    return fields;
}

QVariantList ClientField::show(const std::vector<ClientField> &fields, User &person) {
    QVariantList shown;
    for (const ClientField &field : fields)
        shown.append(QVariantMap{{"label", field.label},
                                 {"text", field.text(person)},
                                 {"share", field.share},
                                 {"hints", field.hints},
                                 {"isLong", field.isLong},
                                 {"leadsOn", true}});
    return shown;
}

void ClientField::take(const std::vector<ClientField> &fields, const QStringList &texts, User &person) {
    // A missing text counts as empty: four texts for the six fields of ofRelated clear the work
    // and home phones.
    for (size_t i = 0; i < fields.size(); ++i)
        fields[i].text(person) = texts.value(static_cast<qsizetype>(i));
}
