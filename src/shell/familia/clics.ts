import { closeSidebarMobile, openSidebarMobile, toggleSidebar } from '../menu/rail-y-cajon';
import { triggerOptimisticNavigation } from '../panel-superior/progreso';
import { seAbreAparte } from '../se-abre-aparte';

const alternarCajon = () => {
  if (document.querySelector('#sidebar.mobile-open')) closeSidebarMobile();
  else openSidebarMobile();
};

/** The buttons of students' and guardians' frames work wherever they stand and whenever they come: the menu arrives late. */
export function escucharClics(salir: () => unknown): void {
  /** The first that fits the clicked element takes the click. */
  const controles: [selector: string, accion: () => unknown][] = [
    ['#mobile-sidebar-toggle, .mobile-menu-btn', alternarCajon],
    ['.sidebar-close-btn, #sidebar-overlay', closeSidebarMobile],
    ['#sidebar-toggle', toggleSidebar],
    ['#btn-logout, .sidebar-logout, [data-action="logout"]', salir],
  ];
  document.addEventListener('click', (evento) => {
    const { target } = evento;
    if (!(target instanceof Element)) return;
    const control = controles.find(([selector]) => target.closest(selector));
    if (control) {
      evento.preventDefault();
      evento.stopPropagation();
      control[1]();
      return;
    }
    const enlace = target.closest('#sidebar a.sidebar-nav-item');
    if (!enlace || seAbreAparte(evento)) return;
    triggerOptimisticNavigation(enlace.getAttribute('href') ?? '');
    closeSidebarMobile();
  });
}
