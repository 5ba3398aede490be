/*
 * Declares one list view that serves both tasks and projects, told apart by a flag fixed at
 * construction. The row buttons share a single path: each passes its row and a picker method to
 * change(), which copies the task and saves it once the picker has answered.
 */
#pragma once

#include "dbCache/tasks/TaskDbCache.h"
#include "ui/Saving.h"
#include "ui/controls/ContextableList.h"
#include "ui/navigation/View.h"
#include "ui/views/work/TaskPickers.h"

// The studio's open tasks, or all tasks of one project. Each row can be changed where it stands.
class ViewTasks : public View {
    Q_OBJECT
    Q_PROPERTY(RecordRows *rows READ rowsObject CONSTANT)
    Q_PROPERTY(Saving *saving READ savingObject CONSTANT)
    Q_PROPERTY(bool ofProjects MEMBER m_ofProjects CONSTANT)
    Q_PROPERTY(QString project READ project NOTIFY projectChanged)

public:
    explicit ViewTasks(Shell &shell)
        : ViewTasks(shell, false) {}

    QString qml() const override { return QStringLiteral("views/work/ViewTasks.qml"); }

    // The name of the project whose tasks are shown, or "".
    QString project() const { return m_filterProject ? m_filterProject->name : QString(); }
    Q_INVOKABLE void chooseProject();
    // A null task makes edit() open the editor for a new one.
    Q_INVOKABLE void create() { edit(nullptr); }

    // The buttons of a row.
    Q_INVOKABLE void choosePriority(int row) { change(row, &TaskPickers::choosePriority); }
    Q_INVOKABLE void chooseEmployee(int row) { change(row, &TaskPickers::chooseEmployee); }
    Q_INVOKABLE void chooseDeadline(int row) { change(row, &TaskPickers::chooseDeadline); }
    Q_INVOKABLE void choosePipeline(int row) { change(row, &TaskPickers::choosePipeline); }
    Q_INVOKABLE void complete(int row);

signals:
    void projectChanged();

protected:
    // Only derived classes can choose the kind of list; the public constructor shows tasks.
    ViewTasks(Shell &shell, bool ofProjects);
    void read() override;

private:
    RecordRows *rowsObject() { return &m_rows; }
    Saving *savingObject() { return &m_saving; }
    // The cast keeps a null pointer null, so callers must test the result before using it.
    TaskPtr task(int row) const { return std::static_pointer_cast<Task>(m_rows.record(row)); }
    void edit(const TaskPtr &task);
    void save(const TaskPtr &edited, const TaskPtr &before);
    void change(int row, void (TaskPickers::*choose)(const TaskPtr &, TaskPickers::Changed));

    Shell &m_shell;
    bool m_ofProjects;
    TaskDbCache m_cache; // reads only
    ContextableList m_rows;
    Saving m_saving;
    // Its initializer reads m_shell, which therefore has to be declared earlier.
    TaskPickers m_pickers{m_shell, this};
    // Null while no project is chosen; project() then gives "" and read() shows all open tasks.
    TaskPtr m_filterProject;
};

// The studio's open projects.
class ViewProjects2 : public ViewTasks {
public:
    explicit ViewProjects2(Shell &shell)
        : ViewTasks(shell, true) {}
};
