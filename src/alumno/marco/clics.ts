import { closeSidebarMobile, openSidebarMobile, toggleSidebar } from '../../shell/menu/rail-y-cajon';
import { triggerOptimisticNavigation } from '../../shell/panel-superior/progreso';
import { executeStudentLogout } from './cerrar-sesion';

const alternarCajon = () => {
  if (document.querySelector('#sidebar.mobile-open')) closeSidebarMobile();
  else openSidebarMobile();
};

/** The first that fits the clicked element takes the click. */
const CONTROLES: [selector: string, accion: () => unknown][] = [
  ['#mobile-sidebar-toggle, .mobile-menu-btn', alternarCajon],
  ['.sidebar-close-btn, #sidebar-overlay', closeSidebarMobile],
  ['#sidebar-toggle', toggleSidebar],
  ['#btn-logout, .sidebar-logout, [data-action="logout"]', executeStudentLogout],
];

/** The frame's buttons work wherever they stand and whenever they come: the menu arrives after the page. */
export function escucharClics(): void {
  document.addEventListener('click', (evento) => {
    const { target, ctrlKey, metaKey } = evento;
    if (!(target instanceof Element)) return;
    const control = CONTROLES.find(([selector]) => target.closest(selector));
    if (control) {
      evento.preventDefault();
      evento.stopPropagation();
      control[1]();
      return;
    }
    const enlace = target.closest('#sidebar a.sidebar-nav-item');
    if (!enlace || ctrlKey || metaKey) return; // those open another tab
    triggerOptimisticNavigation(enlace.getAttribute('href') ?? '');
    closeSidebarMobile();
  });
}
