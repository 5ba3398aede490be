/*
 * Gives the shared record code its description of a payment: the fields by name, those that make
 * up its text, and the one that is its ID. Each field is marked Xml::No.
 */
#include "records/financial/Payment.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

const RecordTable &Payment::describe() {
    // Built on the first call and kept until the program ends, so the returned reference stays
    // valid. The names in .text repeat those in .fields, so renaming a field means changing both.
    static const RecordTable table{
        .name = "Payment",
        .fields =
            {
                {&Payment::studio, "studio", nullptr, Xml::No},
                {&Payment::invoiceID, "invoiceID", nullptr, Xml::No},
                {&Payment::paymentID, "paymentID", nullptr, Xml::No},
                {&Payment::type, "type", nullptr, Xml::No},
                {&Payment::amount, "amount", nullptr, Xml::No},
                {&Payment::date, "date", nullptr, Xml::No},
                {&Payment::tax, "tax", nullptr, Xml::No},
                {&Payment::taxable, "taxable", nullptr, Xml::No},
                {&Payment::checkNumber, "checkNumber", nullptr, Xml::No},
                {&Payment::uncollectable, "uncollectable", nullptr, Xml::No},
                {&Payment::creditCardType, "creditCardType", nullptr, Xml::No},
                {&Payment::notes, "notes", nullptr, Xml::No},
            },
        .text = {"studio", "invoiceID", "paymentID", "type", "amount", "date", "tax", "taxable",
                 "checkNumber", "uncollectable", "creditCardType", "notes"},
        .id = &Payment::paymentID,
    };
    return table;
}
