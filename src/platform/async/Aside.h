#pragma once

#include <QCoreApplication>
#include <QPointer>
#include <QThreadPool>

// Runs `work` on a thread of its own, then `done` with its result on the main loop, unless the context has
// been deleted by then.
template <class Work, class Done>
void aside(QObject *context, Work work, Done done) {
    QThreadPool::globalInstance()->start([=, context = QPointer(context)] {
        auto result = work();
        QMetaObject::invokeMethod(
            QCoreApplication::instance(),
            [=] {
                if (context)
                    done(result);
            },
            Qt::QueuedConnection);
    });
}
