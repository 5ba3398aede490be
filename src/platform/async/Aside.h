#pragma once

#include <QCoreApplication>
#include <QPointer>
#include <QThreadPool>

// Does long work on a thread of its own, then calls back on the main loop; not when the context has gone.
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
