import { html } from '../../pages/html';
import type { Pantalla } from '../../pages/page';
import { lugarDelMenu, paginaConMarco } from '../../shell/marco-de-pagina';

interface PantallaAlumno extends Pantalla {
  /** Shared scripts that the screen needs besides everybody's. They run before the frame. */
  modulos?: string[];
}

export const paginaAlumno = ({ modulos = [], ...pantalla }: PantallaAlumno) =>
  paginaConMarco(
    {
      portal: 'alumno',
      manifest: '/manifest-alumno.webmanifest',
      head: html`<meta name="apple-mobile-web-app-title" content="TESMOR Alumnos">
`,
      menu: lugarDelMenu('sidebar-container'),
      scripts: ['/js/tesmor-utils.js', '/js/lib/tesmor-bridge.js', ...modulos, '/js/alumno/alumno-layout.js'],
    },
    pantalla,
  );
