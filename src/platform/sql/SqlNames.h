#pragma once

struct sqlite3;

// Teaches a connection how people sort and look up names: the collation NAMES, and a LIKE that ignores letter
// case in every alphabet. Only statements use the collation, since other programs read the database, too.
int addNameRules(sqlite3 *database);
