import { atenderBotonDeGrupo } from '../menu/decorar';
import { closeSidebarMobile, openSidebarMobile, toggleSidebar } from '../menu/rail-y-cajon';
import { triggerOptimisticNavigation } from '../panel-superior/progreso';
import { seAbreAparte } from '../se-abre-aparte';

const alPulsar = (selector: string, accion: () => void) => {
  for (const elemento of document.querySelectorAll(selector)) elemento.addEventListener('click', accion);
};

/** The menu's own buttons. On pages with a frame of their own that frame answers them. */
export function escucharBotonesDelMenu(): void {
  alPulsar('#sidebar-toggle', toggleSidebar);
  alPulsar('#mobile-menu-btn, #mobile-sidebar-toggle, .mobile-menu-btn', openSidebarMobile);
  alPulsar('#sidebar-overlay, #sidebar-close-btn', closeSidebarMobile);
}

export function escucharEntradasDelMenu(): void {
  document.getElementById('sidebar')?.addEventListener('click', (evento) => {
    const { target } = evento;
    const enlace = target instanceof Element && target.closest('a:is(.sidebar-nav-item, .sidebar-dropdown-item)');
    if (!enlace || seAbreAparte(evento)) return;
    triggerOptimisticNavigation(enlace.getAttribute('href') ?? '');
    if (innerWidth <= 900) closeSidebarMobile();
  });
  for (const boton of document.querySelectorAll<HTMLElement>('.sidebar-dropdown-btn')) atenderBotonDeGrupo(boton);
}
