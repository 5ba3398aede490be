#pragma once

#include "records/Record.h"

#include <functional>
#include <variant>

struct QueueItem;
using QueueItemPtr = std::shared_ptr<QueueItem>;

// The value that an item writes: a record, or a text when a business changes its name.
class QueueValue {
public:
    QueueValue() = default;
    QueueValue(std::nullptr_t) {}
    template <class R>
    QueueValue(const std::shared_ptr<R> &record)
        : m_value(RecordPtr(record)) {}
    QueueValue(const QString &text)
        : m_value(text) {}

    RecordPtr record() const {
        const auto *record = std::get_if<RecordPtr>(&m_value);
        return record ? *record : nullptr;
    }
    QString text() const {
        const auto *text = std::get_if<QString>(&m_value);
        return text ? *text : QString();
    }
    explicit operator bool() const { return record() || std::holds_alternative<QString>(m_value); }

private:
    std::variant<std::monostate, RecordPtr, QString> m_value;
};

// One write for a record cache. It ends exactly once: in `callback` when everything is stored, or in
// `faultCallback` when nothing is.
struct QueueItem {
    using Callback = std::function<void(const QueueItemPtr &)>;

    static inline const QString CreateConst = QStringLiteral("Create");
    static inline const QString UpdateConst = QStringLiteral("Update");
    static inline const QString DeleteConst = QStringLiteral("Delete");

    explicit QueueItem(const QString &action = CreateConst, QueueValue object = {},
                       QueueValue prevObject = {}, Callback callback = {}, bool isFromServer = false)
        : action(action)
        , callback(std::move(callback))
        , isFromServer(isFromServer)
        , object(std::move(object))
        , prevObject(std::move(prevObject)) {}

    QString action;
    Callback callback;
    Callback faultCallback;
    bool isFromServer; // made from the service's answers and downloads
    QString errorMessage;
    QString advice; // what the user can do about the fault, or should know of what was stored
    QueueValue object;
    QueueValue prevObject;
};
