/*
 * Queues pop-ups: open() adds one at the back, while the front one is current and takes the
 * presses until close() removes it and the next moves up.
 */
#include "ui/popups/PopUp.h"

#include <algorithm>

PopUp *PopUps::open(std::unique_ptr<PopUp> popUp) {
    PopUp *opened = m_open.emplace_back(std::move(popUp)).get();
    emit currentChanged();
    return opened;
}

void PopUps::close(PopUp *popUp) {
    const auto found = std::ranges::find(m_open, popUp, &std::unique_ptr<PopUp>::get);
    if (found == m_open.end())
        return;
    found->release()->deleteLater();
    m_open.erase(found);
    emit currentChanged();
}

void PopUps::press(bool yes) {
    // The Escape key presses, too, also where there is no button.
    if (PopUp *pressed = current(); pressed && !pressed->yesText.isEmpty()) {
        // Emitted before closing, so a pop-up that a handler opens waits behind this one until
        // then.
        emit pressed->clicked(yes ? PopUpYesNoEvent::YES_CLICK : PopUpYesNoEvent::NO_CLICK);
        close(pressed);
    }
}
