#pragma once

#include <sqlite3.h>

#include <string>
#include <vector>

// Keeps the statements that the app runs, with their values, to run them again through SQLite's C interface
// and nothing else.
class Replay {
public:
    // From now on, every database that this program opens is listened to.
    static void listen();
    // What has run since the last call.
    static std::vector<std::string> taken();

    Replay(const std::string &path, const std::vector<std::string> &texts);
    ~Replay();
    Replay(const Replay &) = delete;

    // Runs them all, and copies the rows that they return out of the database.
    void run();

private:
    sqlite3 *m_database = nullptr;
    std::vector<sqlite3_stmt *> m_statements;
};
