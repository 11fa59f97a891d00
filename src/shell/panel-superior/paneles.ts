/** Older header panels with their buttons. Each stands only on the pages that bring it. */
const PANELES = ['settings', 'notifications', 'user'];

/** Menus of the frame that lie open over the page, with their buttons. */
export const MENUS_ABIERTOS =
  '.tesmor-user-menu-wrapper.open, .header-dropdown-panel.open, .sidebar-dropdown:is(.flyout-open, .flyout-hover)';

const cerrarMenuUsuario = (menu: Element) => {
  menu.classList.remove('open');
  menu.querySelector('#tesmor-user-menu-btn')?.setAttribute('aria-expanded', 'false');
};

export const cerrarMenusUsuario = () =>
  document.querySelectorAll('.tesmor-user-menu-wrapper.open').forEach(cerrarMenuUsuario);

/** Closes header panels, user menus and flyouts. Groups open in place, the drawer and dialogs stay. */
export function closeAllPanels(): void {
  for (const nombre of PANELES) {
    document.getElementById(`${nombre}-panel`)?.classList.remove('open');
    document.getElementById(`${nombre}-btn`)?.classList.remove('active');
  }
  cerrarMenusUsuario();
  for (const grupo of document.querySelectorAll('.sidebar-dropdown:is(.flyout-open, .flyout-hover)')) {
    grupo.classList.remove('flyout-open', 'flyout-hover');
    grupo.querySelector('.sidebar-dropdown-btn')?.setAttribute('aria-expanded', 'false');
  }
}

export function alternarPanel(panel: Element | null, boton: Element | null): void {
  if (!panel) return;
  const estabaAbierto = panel.classList.contains('open');
  closeAllPanels();
  if (estabaAbierto) return;
  panel.classList.add('open');
  boton?.classList.add('active');
}
