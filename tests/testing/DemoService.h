#pragma once

#include <QProcess>
#include <QTemporaryDir>

// The online service of a studio, on this machine, for one test or benchmark.
class DemoService {
public:
    DemoService();
    ~DemoService();

    // The service has habits: "/document" describes itself in the other form, "/sparse" leaves out of its
    // answers what devices note for themselves, and of those to uploads all lists, "/unnumbered" gives the
    // payments in its sales no IDs.
    QString address(const QString &habits = {}) const { return m_address + habits; }

    // Where the service keeps its data.
    QString folder() const { return m_folder.path(); }

    // Something a test asks of the demo itself, say "clock?ahead=60000". What comes back.
    QString get(const QString &wish) const;
    QString post(const QString &wish, const QString &content = "please") const;
    // Stores records as if a colleague had written them.
    void write(const QString &records, const QString &more = {}) const {
        post("records?studio=1" + more, "<records>" + records + "</records>");
    }

private:
    QTemporaryDir m_folder;
    QProcess m_process;
    QString m_address;
};
