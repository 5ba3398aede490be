/*
 * Puts the section's first screen on its own stack, but opens the sync on the shell's stack,
 * outside the section.
 */
#include "ui/views/DetailSectionView.h"

#include "ui/Shell.h"
#include "ui/views/sync/FlowView.h"

DetailSectionView::DetailSectionView(Shell &shell, const Section &section)
    : m_shell(shell)
    , m_section(section) {
    screens.push(section.first(shell));
}

void DetailSectionView::sync() {
    m_shell.navigator.push(FlowView::quickSync(m_shell));
}
