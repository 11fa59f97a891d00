const porId = (id: string) => document.getElementById(id);
const ABIERTO = 'sidebar-dropdown-open';

const esPantallaChica = () => innerWidth < 768;

/** Opens and closes the menu; on a small screen a click on the content closes it too. */
export function initializeSidebar(): void {
  const barra = porId('sidebar');
  const abrir = porId('menu-button');
  const cerrar = porId('sidebar-close-button');
  if (!barra || !abrir || !cerrar) {
    console.warn('Sidebar elements not found');
    return;
  }
  const mostrar = (visible: boolean) => barra.classList.toggle('sidebar-closed', !visible);
  const alPulsar = (boton: HTMLElement, visible: boolean) =>
    boton.addEventListener('click', (evento) => {
      evento.stopPropagation();
      mostrar(visible);
    });
  alPulsar(abrir, true);
  alPulsar(cerrar, false);
  porId('content')?.addEventListener('click', () => {
    if (esPantallaChica()) mostrar(false);
  });
  addEventListener('resize', () => {
    if (!esPantallaChica()) mostrar(true);
  });
}

/** Opens and closes the groups of the menu, one at a time. */
export function initializeSidebarDropdowns(): void {
  for (const boton of document.querySelectorAll('.sidebar-dropdown-button')) {
    boton.addEventListener('click', (evento) => {
      evento.preventDefault();
      evento.stopPropagation();
      const grupo = boton.closest('.sidebar-dropdown-container');
      if (!grupo) return;
      for (const otro of document.querySelectorAll(`.${ABIERTO}`)) if (otro !== grupo) otro.classList.remove(ABIERTO);
      grupo.classList.toggle(ABIERTO);
    });
  }
}

/** Marks the links to this very page, and the groups that hold them. */
export function setActiveSidebarItem(): void {
  for (const enlace of document.querySelectorAll<HTMLAnchorElement>('.sidebar nav a, .sidebar-dropdown-item')) {
    const activo = enlace.pathname === location.pathname;
    enlace.classList.toggle('active', activo);
    if (!activo) continue;
    const grupo = enlace.closest('.sidebar-dropdown-container');
    grupo?.classList.add(ABIERTO);
    grupo?.querySelector('.sidebar-dropdown-button')?.classList.add('active');
  }
}
