/** What frame and assistants show over a teacher's screen, and close themselves at Escape. */
export const ABIERTO_POR_OTROS = [
  ...['#sidebar.mobile-open', '#tesmor-chat-panel.open', '#copiloto-modal:not(.hidden)', '.driver-active'],
  ...['.tesmor-user-menu-wrapper.open', '.sidebar-dropdown.flyout-open', '.header-dropdown-panel.active'],
].join();
