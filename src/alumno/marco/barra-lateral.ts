import { CLAVE } from '../../runtime/sesion/claves';
import { logoInstitucion } from '../../runtime/sesion/institucion';
import { markActiveNavItem } from '../../shell/menu/activo';
import { decorateSidebarNavigation } from '../../shell/menu/decorar';
import { ponerMenuGuardado } from '../../shell/menu/menu-guardado';
import { openSidebarMobile, restoreSidebarState } from '../../shell/menu/rail-y-cajon';
import { actualizarBadgeNotificaciones } from './avisos';

const LOGO = '/IMG/LOGO.png';

function ponerLogo() {
  const imagen = document.querySelector<HTMLImageElement>('#sidebar .sidebar-logo img');
  if (!imagen) return;
  imagen.addEventListener('error', () => imagen.setAttribute('src', LOGO), { once: true });
  imagen.src = logoInstitucion(LOGO);
}

/** Completes a menu that was just put into the page, which may have come while its drawer was open. */
function initSidebar() {
  decorateSidebarNavigation();
  markActiveNavItem();
  ponerLogo();
  restoreSidebarState();
  if (document.querySelector('.sidebar-overlay.active')) openSidebarMobile();
  void actualizarBadgeNotificaciones();
}

export async function ponerBarraLateral(): Promise<void> {
  const contenedor = document.getElementById('sidebar-container');
  if (!contenedor) return;
  await ponerMenuGuardado({
    contenedor,
    direcciones: ['/components/alumno-sidebar.html', '../components/alumno-sidebar.html'],
    copia: CLAVE.menuAlumno,
    alPoner: initSidebar,
  });
}
