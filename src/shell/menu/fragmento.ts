import { adoptar } from '../adoptar';
import { traerMenu } from './traer-menu';

const FRAGMENTOS: [inicio: RegExp, direccion: string][] = [
  [/^\/profesor\//, '/components/sidebar-profesor.html'],
  [/^\/tutor\//, '/components/tutor-sidebar.html'],
  [/^\/alumnos?\//, '/components/alumno-sidebar.html'],
];

const fragmentoDe = (ruta: string) =>
  FRAGMENTOS.find(([inicio]) => inicio.test(ruta.toLowerCase()))?.[1] ?? '/components/sidebar-admin.html';

const PROVISIONAL = /<!-- Contenido|din[aá]micamente/;

/** Pages built with the portals' layouts bring their menu; others have an empty place or a note in it. */
export const faltaMenu = (barra: Element) => !barra.querySelector('.sidebar-nav') || PROVISIONAL.test(barra.innerHTML);

/**
 * Puts the portal's menu into the sidebar. Student and guardian fragments bring a sidebar element of their own:
 * only what is inside it is taken, so that no id stands twice.
 */
export async function loadSidebarContent(barra: Element): Promise<void> {
  const direccion = fragmentoDe(location.pathname);
  try {
    const fragmento = document.createDocumentFragment();
    fragmento.append(...adoptar(await traerMenu(direccion)));
    barra.replaceChildren(...(fragmento.getElementById('sidebar') ?? fragmento).childNodes);
    console.log(`Sidebar cargado dinámicamente: ${direccion}`);
  } catch (error) {
    console.error('Error cargando sidebar:', error);
  }
}
