#pragma once

#include "ui/navigation/View.h"

#include <QAbstractListModel>

#include <algorithm>
#include <memory>
#include <vector>

// A stack of views, of which the last one is seen. It owns them.
class ViewNavigator : public QAbstractListModel {
    Q_OBJECT
    Q_PROPERTY(View *top READ top NOTIFY topChanged)
    Q_PROPERTY(int depth READ depth NOTIFY topChanged)

public:
    using QAbstractListModel::QAbstractListModel;
    ~ViewNavigator() override;

    View *top() const { return m_views.empty() ? nullptr : m_views.back().get(); }
    bool holds(const View *view) const;
    bool isEdited() const {
        return std::ranges::any_of(m_views, &View::isEdited, &std::unique_ptr<View>::get);
    }
    // Takes away what covers the uppermost view that is edited. Returns whether anything did.
    bool showEdited();
    // The view above all that is edited from which the way leads home; none when there is none.
    View *wayHome() const;
    int depth() const { return static_cast<int>(m_views.size()); }
    // What the views would lose, that of the uppermost one first.
    QString unsaved() const;

    void push(std::unique_ptr<View> view);
    // Takes away this view and no other. When it stood on top, the view below gets what it hands back.
    void pop(View *view, const RecordPtr &handedBack = {});
    // Puts another view in the place of this one.
    void replace(View *view, std::unique_ptr<View> other);
    // Tells the view on top that data may have changed, as after a view above it.
    void uncover();
    // Tells the view on top to read its data again. Views with panes pass their own read() on with it.
    void readAgain();
    // Begins a new stack: no way leads back to what stood here. Only `above` stays, if there is one.
    void restart(std::unique_ptr<View> view, const View *above = nullptr);

    int rowCount(const QModelIndex &parent = {}) const override { return parent.isValid() ? 0 : depth(); }
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override { return {{Qt::UserRole, "view"}}; }

signals:
    void topChanged(); // or how deep the stack is

private:
    void insert(int row, std::unique_ptr<View> view);
    int remove(View *view);

    std::vector<std::unique_ptr<View>> m_views;
};
