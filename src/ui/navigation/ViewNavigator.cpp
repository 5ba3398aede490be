/*
 * Runs a stack of views as a list model, with the top view in the last row. Every change goes
 * through insert() and remove(), which keep the model's rows and the ownership in step; the public
 * methods add to that who has to read again and when topChanged() is emitted. A view gets read()
 * when it comes onto the stack, and uncovered() when views above it have gone.
 */
#include "ui/navigation/ViewNavigator.h"

#include <QGuiApplication>
#include <QInputMethod>

#include <algorithm>
#include <ranges>

// Needs the navigator that insert() sets, so the view must have been put on a stack before.
void View::back() {
    m_navigator->pop(this);
}

ViewNavigator::~ViewNavigator() = default;

bool ViewNavigator::holds(const View *view) const {
    return std::ranges::find(m_views, view, &std::unique_ptr<View>::get) != m_views.end();
}

bool ViewNavigator::showEdited() {
    if (!isEdited())
        return false;
    const int before = depth();
    // With views A, B, C and D of which only B is edited, D and C go. B is then told once that it
    // is uncovered, and the result is true because the depth fell from 4 to 2.
    while (!top()->isEdited())
        remove(top());
    if (depth() < before) {
        top()->uncovered({});
        emit topChanged();
    }
    // The call stands before the comparison, so that the view clears what covers it inside even
    // when views above were removed.
    return top()->showEdited() || depth() < before;
}

// Searches from the top down and asks about edits first, so an edited view ends the search even if
// it leads home itself.
View *ViewNavigator::wayHome() const {
    for (const auto &view : m_views | std::views::reverse) {
        if (view->isEdited())
            break;
        if (view->leadsHome())
            return view.get();
    }
    return nullptr;
}

QString ViewNavigator::unsaved() const {
    for (const auto &view : m_views | std::views::reverse)
        if (const QString lost = view->unsaved(); !lost.isEmpty())
            return lost;
    return {};
}

void ViewNavigator::insert(int row, std::unique_ptr<View> view) {
    View *inserted = view.get();
    beginInsertRows({}, row, row);
    view->m_navigator = this;
    m_views.insert(m_views.begin() + row, std::move(view));
    endInsertRows();
    // Comes last, so that read() finds navigator() set and the view on the stack.
    inserted->read();
}

// Returns the row that the view had, which replace() uses again, or -1 if it isn't on this stack.
int ViewNavigator::remove(View *view) {
    const auto found = std::ranges::find(m_views, view, &std::unique_ptr<View>::get);
    if (found == m_views.end())
        return -1;
    const int row = static_cast<int>(found - m_views.begin());
    beginRemoveRows({}, row, row);
    // Takes the view out of its unique_ptr first, since erase() would otherwise delete it at once.
    View *removed = found->release();
    m_views.erase(found);
    endRemoveRows();
    // Deletes the view later, since it may be running a handler of its own, and after its QML item, which
    // reads it.
    removed->deleteLater();
    return row;
}

void ViewNavigator::push(std::unique_ptr<View> view) {
    insert(depth(), std::move(view));
    emit topChanged();
}

void ViewNavigator::pop(View *view, const RecordPtr &handedBack) {
    // Must be known before the removal. A view taken from further down leaves the top one as it
    // was, so that isn't told anything.
    const bool wasTop = view == top();
    const QObject *focus = QGuiApplication::focusObject();
    if (remove(view) < 0)
        return;
    if (wasTop && top())
        top()->uncovered(handedBack);
    emit topChanged();
    // The field below has the focus again, but the keyboard on the screen comes with a tap on it.
    if (QGuiApplication::focusObject() != focus)
        QGuiApplication::inputMethod()->hide();
}

void ViewNavigator::replace(View *view, std::unique_ptr<View> other) {
    const int row = remove(view);
    if (row < 0)
        return;
    insert(row, std::move(other));
    emit topChanged();
}

void ViewNavigator::uncover() {
    if (top())
        top()->uncovered({});
}

void ViewNavigator::readAgain() {
    if (top())
        top()->read();
}

void ViewNavigator::restart(std::unique_ptr<View> view, const View *above) {
    // Counts down, so that a removal doesn't shift the rows still to be visited.
    for (size_t row = m_views.size(); row-- > 0;)
        if (m_views[row].get() != above)
            remove(m_views[row].get());
    // Row 0 puts the new view beneath `above`, which stays on top if it was kept.
    insert(0, std::move(view));
    emit topChanged();
}

QVariant ViewNavigator::data(const QModelIndex &index, int) const {
    return QVariant::fromValue(m_views.at(static_cast<size_t>(index.row())).get());
}
