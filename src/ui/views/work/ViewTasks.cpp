/*
 * Lists tasks or projects and lets the user create, edit, complete and delete them. read() fills
 * the rows through m_cache, while writes go through m_saving to the application's taskCache. The
 * editor and a deletion read the list again afterwards, but a picker or a completion replaces just
 * its own row through save(). Shown records aren't edited directly: changes are made to copies,
 * with the earlier state passed along to the save.
 */
#include "ui/views/work/ViewTasks.h"

#include "app/KestrowMobilePOS.h"
#include "platform/device/Device.h"
#include "ui/Shell.h"
#include "ui/callouts/SingleListCallout.h"
#include "ui/views/work/TaskCallout.h"

namespace {

const QString Edit = QStringLiteral("Edit Task");
const QString Delete = QStringLiteral("Delete Task");

} // namespace

ViewTasks::ViewTasks(Shell &shell, bool ofProjects)
    : m_shell(shell)
    , m_ofProjects(ofProjects)
    , m_cache(shell.application.dbConn, shell.application.studio, nullptr, nullptr, shell.application.isDebug)
    , m_rows(shell) {
    m_rows.labelFunction = &Record::listName;
    m_rows.fieldsFunction = [this](const Record &record) {
        return m_pickers.texts(static_cast<const Task &>(record));
    };
    m_rows.contextMenuItems = QStringList{Edit, Delete};
    connect(&m_rows, &ContextableList::contextMenuItemClick, this,
            [this](const QString &item, const RecordPtr &record) {
                if (item == Edit)
                    edit(std::static_pointer_cast<Task>(record));
                else
                    m_saving.remove(*m_shell.application.taskCache, record,
                                    m_ofProjects ? QStringLiteral("project") : QStringLiteral("task"),
                                    {this, [this](const RecordPtr &) { read(); }},
                                    m_shell.application.user->username);
            });
    connect(&shell.application.lists, &LookupLists::loaded, this,
            &ViewTasks::read); // the rows name employees
    // The filter project is held across reads, and both the query and the test in edit() depend on
    // its identity. It therefore has to follow when a record's ID changes.
    connect(shell.application.dbConn.get(), &SqlConnection::rekeyed, this,
            [this](const QByteArray &kind, int localID, int id) {
                if (m_filterProject)
                    m_filterProject->follow(kind, localID, id);
            });
}

void ViewTasks::read() {
    const StudioPtr &studio = m_shell.application.studio;
    // The project list comes first, so a filter has no effect on it.
    if (m_ofProjects)
        m_cache.getAllIncompleteProjects(
            studio, m_rows.shown<Task>(QStringLiteral("projects"),
                                       QStringLiteral("No open projects. Create one with New project.")));
    else if (m_filterProject)
        m_cache.getDataByParentID(
            studio, m_filterProject,
            m_rows.shown<Task>(QStringLiteral("tasks"), QStringLiteral("This project has no tasks.")));
    else
        m_cache.getAllIncompleteTasks(
            studio, m_rows.shown<Task>(QStringLiteral("tasks"),
                                       QStringLiteral("No open tasks. Create one with New task.")));
}

void ViewTasks::chooseProject() {
    const auto take = [this](const QList<RecordPtr> &chosen) {
        // An empty choice removes the filter, and read() then shows the open tasks of all
        // projects.
        m_filterProject = chosen.isEmpty() ? nullptr : std::static_pointer_cast<Task>(chosen.first());
        emit projectChanged();
        read();
    };
    // The picker opens only when the projects have been read; a failed read shows a hint instead.
    // The current filter is selected in advance.
    const auto open = [=, this](const TaskDbCache::Records &projects) {
        auto picker = std::make_unique<SingleListCallout>(QStringLiteral("Projects"),
                                                          SelectCallback<QList<RecordPtr>>{this, take});
        picker->show(projects,
                     m_filterProject ? TaskDbCache::Records{m_filterProject} : TaskDbCache::Records());
        m_shell.callouts.push(std::move(picker));
    };
    const auto fail = [this](const SqlError &error) {
        m_shell.showHint(error.notRead(QStringLiteral("projects")));
    };
    m_cache.getProjects(m_shell.application.studio, {this, open, fail});
}

void ViewTasks::edit(const TaskPtr &task) {
    const auto stored = [this](const TaskPtr &written) {
        read();
        // A new task starts with Task::NoProject as its parent, so one that is created while a
        // project is shown doesn't turn up in the rows just read.
        if (m_filterProject && written->parentID != m_filterProject->taskID)
            m_shell.showHint(
                QStringLiteral("The task is saved, but not shown here: it doesn't belong to this project."));
    };
    auto editor = std::make_unique<TaskCallout>(m_shell, m_ofProjects, SelectCallback<TaskPtr>{this, stored});
    if (task)
        editor->loadTask(task);
    m_shell.callouts.push(std::move(editor));
}

void ViewTasks::change(int row, void (TaskPickers::*choose)(const TaskPtr &, TaskPickers::Changed)) {
    const TaskPtr shown = task(row);
    // A row without a record is ignored.
    if (!shown)
        return;
    // Writes only what this picker changes, so that other changes stored meanwhile stay.
    const TaskPtr before = shown->copy(), edited = shown->copy();
    (m_pickers.*choose)(edited, [=, this] { save(edited, before); });
}

void ViewTasks::save(const TaskPtr &edited, const TaskPtr &before) {
    // Waits for the running save by trying again at its next change. The queued connection runs
    // the retry from the event loop, after the signal has been handled, and the single shot ends
    // each connection after one try. If the saving is busy again by then, save() simply connects
    // anew.
    if (m_saving.busy()) {
        const auto later = [=, this] { save(edited, before); };
        connect(&m_saving, &Saving::changed, this, later,
                static_cast<Qt::ConnectionType>(Qt::QueuedConnection | Qt::SingleShotConnection));
        return;
    }
    // The row stays where it is, and says what is stored. A completed one goes.
    const auto stored = [=, this](const RecordPtr &written) {
        // Builds the list anew from what is shown now. With rows 4, 7 and 9, a new priority for 7
        // gives 4, the written 7 and 9; completing 7 gives 4 and 9. If the row has gone in the
        // meantime, it isn't added again.
        QList<RecordPtr> rows;
        for (int row = 0; row < m_rows.rowCount(); ++row) {
            const RecordPtr known = m_rows.record(row);
            if (known->getID() != written->getID())
                rows.append(known);
            else if (edited->completedOn == before->completedOn)
                rows.append(written);
        }
        m_rows.updateRecords(rows);
    };
    m_saving.save(*m_shell.application.taskCache, edited, before, {this, stored});
}

void ViewTasks::complete(int row) {
    const TaskPtr shown = task(row);
    if (!shown)
        return;
    const TaskPtr completed = shown->copy();
    // The changed completedOn is also what makes save() drop the row.
    completed->completedOn = QString::number(device().now());
    // The shown record can serve as the earlier state because only the copy was changed.
    save(completed, shown);
}
