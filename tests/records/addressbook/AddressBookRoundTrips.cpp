#include "records/RoundTrip.h"
#include "records/addressbook/Tag.h"

ROUND_TRIPS(AddressBook, {"Tag", makeRecord<Tag>, "tbltags"});
