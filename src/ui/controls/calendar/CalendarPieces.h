#pragma once

#include "ui/controls/calendar/CalendarLayout.h"

#include <QAbstractListModel>

// The pieces of a calendar, or of one of its columns, for the view that draws them. New pieces take the
// places of the old ones, so that what stays the same isn't drawn anew.
class CalendarPieces : public QAbstractListModel {
    Q_OBJECT
    Q_PROPERTY(int depth READ depth NOTIFY shown)

public:
    using QAbstractListModel::QAbstractListModel;

    void show(QList<CalendarPiece> pieces);
    // How many lines the pieces take up.
    int depth() const;

    // For the view: a piece was tapped, or held.
    Q_INVOKABLE void tap(int row);
    Q_INVOKABLE void hold(int row);

    int rowCount(const QModelIndex &parent = {}) const override {
        return parent.isValid() ? 0 : static_cast<int>(m_pieces.size());
    }
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

signals:
    void shown();
    void tapped(const CalendarPiece &piece);
    void held(const CalendarPiece &piece);

private:
    enum Role { Column = Qt::UserRole, Span, Lane, Lanes, From, To, Label, Start, End, Color, Items };

    QList<CalendarPiece> m_pieces;
};
