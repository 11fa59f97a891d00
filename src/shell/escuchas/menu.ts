import { atenderPulsacionTemprana } from '../../runtime/inicio/pulsacion-temprana';
import { ponerVelo } from '../arranque/piezas';
import { alternarCajon, closeSidebarMobile, toggleSidebar } from '../menu/rail-y-cajon';
import { triggerOptimisticNavigation } from '../panel-superior/progreso';
import { seAbreAparte } from '../se-abre-aparte';

const ENTRADAS = '#sidebar a:is(.sidebar-nav-item, .sidebar-dropdown-item)';

/** Answers the menu's buttons wherever they stand and whenever they come: students and guardians get the menu late. */
export function escucharBotonesDelMenu(salir: (evento: Event) => unknown): void {
  /** The first that fits the clicked element takes the click. */
  const botones: [selector: string, accion: (evento: Event) => unknown][] = [
    ['#mobile-sidebar-toggle, .mobile-menu-btn', alternarCajon],
    ['.sidebar-close-btn, #sidebar-overlay', closeSidebarMobile],
    ['#sidebar-toggle', toggleSidebar],
    ['.sidebar-logout, [data-action="logout"]', salir],
  ];
  ponerVelo();
  document.addEventListener('click', (evento) => {
    const { target } = evento;
    const boton = target instanceof Element && botones.find(([selector]) => target.closest(selector));
    if (!boton) return;
    evento.preventDefault();
    evento.stopPropagation();
    boton[1](evento);
  });
  atenderPulsacionTemprana(botones.map(([selector]) => selector).join());
}

export function escucharEntradasDelMenu(): void {
  document.addEventListener('click', (evento) => {
    const { target } = evento;
    const enlace = target instanceof Element && target.closest(ENTRADAS);
    if (!enlace || seAbreAparte(evento)) return;
    triggerOptimisticNavigation(enlace.getAttribute('href') ?? '');
    closeSidebarMobile();
  });
}
