#include "ui/views/work/ViewTasks.h"

#include "app/KestrowMobilePOS.h"
#include "platform/device/Device.h"
#include "ui/Shell.h"
#include "ui/callouts/SingleListCallout.h"
#include "ui/views/work/TaskCallout.h"

#include <QJsonObject>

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
    m_rows.contextMenuItems = QStringList{Edit, Delete};
    connect(&m_rows, &ContextableList::contextMenuItemClick, this,
            [this](const QString &item, const RecordPtr &record) {
                if (item == Edit)
                    edit(std::static_pointer_cast<Task>(record));
                else
                    m_saving.remove(*m_shell.application.taskCache, record,
                                    m_ofProjects ? QStringLiteral("project") : QStringLiteral("task"),
                                    {this, [this](const RecordPtr &) { getData(); }},
                                    m_shell.application.user->username);
            });
    getData();
}

void ViewTasks::getData() {
    const StudioPtr &studio = m_shell.application.studio;
    const SelectCallback<TaskDbCache::Records> populate{this, [this](const TaskDbCache::Records &tasks) {
                                                            m_isRead = true;
                                                            m_rows.setRecords({tasks.begin(), tasks.end()});
                                                            emit read();
                                                        }};
    if (m_ofProjects)
        m_cache.getAllIncompleteProjects(studio, populate);
    else if (m_filterProject)
        m_cache.getDataByParentID(studio, m_filterProject, populate);
    else
        m_cache.getAllIncompleteTasks(studio, populate);
}

void ViewTasks::chooseProject() {
    const auto take = [this](const QList<RecordPtr> &chosen) {
        m_filterProject = chosen.isEmpty() ? nullptr : std::static_pointer_cast<Task>(chosen.first());
        emit projectChanged();
        getData();
    };
    const auto open = [=, this](const TaskDbCache::Records &projects) {
        auto picker = std::make_unique<SingleListCallout>(QStringLiteral("Projects"),
                                                          SelectCallback<QList<RecordPtr>>{this, take});
        picker->show(projects,
                     m_filterProject ? TaskDbCache::Records{m_filterProject} : TaskDbCache::Records());
        m_shell.callouts.push(std::move(picker));
    };
    m_cache.getProjects(m_shell.application.studio, {this, open});
}

void ViewTasks::edit(const TaskPtr &task) {
    const auto stored = [this](const TaskPtr &) { getData(); };
    auto editor = std::make_unique<TaskCallout>(m_shell, m_ofProjects, SelectCallback<TaskPtr>{this, stored});
    if (task)
        editor->loadTask(task);
    m_shell.callouts.push(std::move(editor));
}

QString ViewTasks::employee(int row) const {
    const TaskPtr shown = task(row);
    return shown ? m_pickers.employee(*shown) : QString();
}

QString ViewTasks::deadline(int row) const {
    const TaskPtr shown = task(row);
    return shown ? m_pickers.deadline(*shown) : QString();
}

QString ViewTasks::pipeline(int row) const {
    const TaskPtr shown = task(row);
    return shown ? m_pickers.pipeline(*shown) : QString();
}

void ViewTasks::change(int row, void (TaskPickers::*choose)(const TaskPtr &, TaskPickers::Changed)) {
    const TaskPtr shown = task(row);
    if (!shown)
        return;
    // What is stored meanwhile stays: only what this picker changes is written.
    const TaskPtr before = shown->copy(), edited = shown->copy();
    (m_pickers.*choose)(edited, [=, this] { save(edited, before, shown); });
}

void ViewTasks::save(const TaskPtr &edited, const TaskPtr &before, const TaskPtr &shown) {
    if (m_saving.busy()) {
        const auto later = [=, this] { save(edited, before, shown); };
        connect(&m_saving, &Saving::changed, this, later,
                static_cast<Qt::ConnectionType>(Qt::QueuedConnection | Qt::SingleShotConnection));
        return;
    }
    // The row stays where it is, and says what is stored.
    const auto stored = [=, this](const RecordPtr &written) {
        shown->fromSaved(written->toSaved());
        emit m_rows.dataChanged(m_rows.index(0), m_rows.index(m_rows.rowCount() - 1));
    };
    m_saving.save(*m_shell.application.taskCache, edited, before, {this, stored});
}

void ViewTasks::complete(int row) {
    const TaskPtr shown = task(row);
    if (!shown)
        return;
    const TaskPtr completed = shown->copy();
    completed->completedOn = QString::number(device().now());
    const auto stored = [=, this](const RecordPtr &) {
        QList<RecordPtr> left;
        for (int i = 0; i < m_rows.rowCount(); ++i)
            if (m_rows.record(i) != shown)
                left.append(m_rows.record(i));
        m_rows.setRecords(left);
    };
    m_saving.save(*m_shell.application.taskCache, completed, shown, {this, stored});
}
