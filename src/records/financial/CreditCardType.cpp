#include "records/financial/CreditCardType.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

const RecordTable &CreditCardType::describe() {
    static const RecordTable table{
        .name = "CreditCardType",
        .fields =
            {
                {&CreditCardType::creditCardTypeID, "creditCardTypeID", nullptr, Xml::In},
                {&CreditCardType::name, "name"},
                {&CreditCardType::accepted, "accepted"},
                {&CreditCardType::onLocation, "onLocation"},
                {&CreditCardType::studio, "studio", nullptr, Xml::No, {.around = "()"}},
            },
        .text = {"studio", "creditCardTypeID", "accepted", "name", "onLocation"},
        .few = {"name", "creditCardTypeID", "accepted", "onLocation"},
        .id = &CreditCardType::creditCardTypeID,
        .idPrefix = "CCT_",
    };
    return table;
}
