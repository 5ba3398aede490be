#pragma once

#include "ui/Saving.h"
#include "ui/callouts/Callout.h"
#include "ui/views/work/TaskPickers.h"

class Shell;

// The editor of one task, and as ProjectCallout of one project. It works on a copy, and answers when that is
// stored.
class TaskCallout : public CalloutFor<TaskPtr> {
    Q_OBJECT
    Q_PROPERTY(Saving *saving READ savingObject CONSTANT)
    Q_PROPERTY(bool ofProject MEMBER m_ofProject CONSTANT)
    Q_PROPERTY(QString name READ name CONSTANT)
    Q_PROPERTY(QString priority READ priority NOTIFY changed)
    Q_PROPERTY(QString employee READ employee NOTIFY changed)
    Q_PROPERTY(QString deadline READ deadline NOTIFY changed)
    Q_PROPERTY(QString pipeline READ pipeline NOTIFY changed)

public:
    TaskCallout(Shell &shell, bool ofProject, SelectCallback<TaskPtr> committed);

    QString qml() const override { return QStringLiteral("views/work/TaskCallout.qml"); }
    QString title() const override { return QStringLiteral("New Task"); }

    // Edits this one instead of a new one.
    void loadTask(const TaskPtr &task);

    const QString &name() const { return m_task->name; }
    QString priority() const { return QString::number(m_task->priority); }
    QString employee() const { return m_pickers.employee(*m_task); }
    QString deadline() const { return m_pickers.deadline(*m_task); }
    QString pipeline() const { return m_pickers.pipeline(*m_task); }

    Q_INVOKABLE void choosePriority() { m_pickers.choosePriority(m_task, told()); }
    Q_INVOKABLE void chooseEmployee() { m_pickers.chooseEmployee(m_task, told()); }
    Q_INVOKABLE void chooseDeadline() { m_pickers.chooseDeadline(m_task, told()); }
    Q_INVOKABLE void choosePipeline() { m_pickers.choosePipeline(m_task, told()); }
    Q_INVOKABLE void save(const QString &name);

signals:
    void changed();

private:
    Saving *savingObject() { return &m_saving; }
    TaskPickers::Changed told() {
        return [this] { emit changed(); };
    }

    Shell &m_shell;
    bool m_ofProject;
    TaskPickers m_pickers{m_shell, this};
    Saving m_saving;
    TaskPtr m_edited; // as it was read; none for a new one
    TaskPtr m_task;
};
