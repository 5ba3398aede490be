/*
 * Gathers the descriptions and statement texts of the record tables in one list, so that code
 * which has to treat them alike can go through them without knowing the DAO classes. Each DAO
 * supplies its own through table(), and the list holds pointers to those objects rather than
 * copies.
 */
#include "db/Tables.h"

#include "db/addressbook/AddressDAO.h"
#include "db/addressbook/DateTypeDAO.h"
#include "db/addressbook/OrganizationDAO.h"
#include "db/addressbook/PhoneDAO.h"
#include "db/addressbook/RelationshipTypeDAO.h"
#include "db/addressbook/TagDAO.h"
#include "db/addressbook/UserDAO.h"
#include "db/addressbook/UserTypeDAO.h"
#include "db/authentication/RoleDAO.h"
#include "db/calendar/CalendarFilterDAO.h"
#include "db/calendar/EquipmentDAO.h"
#include "db/calendar/LocationDAO.h"
#include "db/calendar/SessionDAO.h"
#include "db/calendar/SessionTypeDAO.h"
#include "db/financial/AccountDAO.h"
#include "db/financial/InvoiceDAO.h"
#include "db/financial/InvoiceProductDAO.h"
#include "db/financial/LedgerCategoryDAO.h"
#include "db/financial/LedgerEntryDAO.h"
#include "db/financial/LedgerEntryTypeDAO.h"
#include "db/financial/LedgerPersonDAO.h"
#include "db/financial/TaxProfileDAO.h"
#include "db/global/SettingsDAO.h"
#include "db/global/StudioDAO.h"
#include "db/products/ProductDAO.h"
#include "db/products/ProductListDAO.h"
#include "db/tasks/TaskDAO.h"
#include "db/workflow/WorkflowCategoryDAO.h"

// The list is made on the first call and shared by later ones; C++ makes sure that this happens
// once even if several threads call at the same time.
const std::vector<const TableTexts *> &allTables() {
    // TableTexts can't be copied, hence the pointers. They are kept until the program ends, so
    // what a table() returns has to live as long.
    static const std::vector<const TableTexts *> tables{
        &UserDAO::table(),
        &SessionDAO::table(),
        &TaskDAO::table(),
        &InvoiceDAO::table(),
        &LedgerEntryDAO::table(),
        &ProductDAO::table(),
        &ProductListDAO::table(),
        &AccountDAO::table(),
        &LedgerCategoryDAO::table(),
        &LedgerEntryTypeDAO::table(),
        &TaxProfileDAO::table(),
        &SessionTypeDAO::table(),
        &CalendarFilterDAO::table(),
        &EquipmentDAO::table(),
        &LocationDAO::table(),
        &OrganizationDAO::table(),
        &TagDAO::table(),
        &DateTypeDAO::table(),
        &RelationshipTypeDAO::table(),
        &WorkflowCategoryDAO::table(),
        &AddressDAO::table(),
        &PhoneDAO::table(),
        &UserTypeDAO::table(),
        &RoleDAO::table(),
        &InvoiceProductDAO::table(),
        &LedgerPersonDAO::table(),
        &SettingsDAO::table(),
        &StudioDAO::table(),
    };
    return tables;
}
