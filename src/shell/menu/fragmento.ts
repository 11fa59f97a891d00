import { portalDeLaPagina } from '../../runtime/portal';
import type { RolPortal } from '../../runtime/tipos/usuario';
import { adoptar } from '../adoptar';
import { traerMenu } from './traer-menu';

const FRAGMENTOS: Record<RolPortal, string> = {
  admin: '/components/sidebar-admin.html',
  profesor: '/components/sidebar-profesor.html',
  alumno: '/components/alumno-sidebar.html',
  tutor: '/components/tutor-sidebar.html',
};

const PROVISIONAL = /<!-- Contenido|din[aá]micamente/;

/** Whether the page lacks its menu: others than those of the portals' layouts have an empty place, or a note in it. */
export const faltaMenu = (barra: Element) => !barra.querySelector('.sidebar-nav') || PROVISIONAL.test(barra.innerHTML);

/**
 * Puts the portal's menu into the sidebar. Student and guardian fragments bring a sidebar element of their own:
 * only what is inside it is taken, so that no id stands twice.
 */
export async function ponerMenu(barra: Element): Promise<void> {
  const direccion = FRAGMENTOS[portalDeLaPagina() ?? 'admin'];
  try {
    const fragmento = document.createDocumentFragment();
    fragmento.append(...adoptar(await traerMenu(direccion)));
    barra.replaceChildren(...(fragmento.getElementById('sidebar') ?? fragmento).childNodes);
    console.log(`Sidebar cargado dinámicamente: ${direccion}`);
  } catch (error) {
    console.error('Error cargando sidebar:', error);
  }
}
