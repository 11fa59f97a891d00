import { html } from '../../pages/html';
import { paginaConMarco } from '../../pages/marco';
import type { Pantalla } from '../../pages/page';

/** A guardian's page. */
export const paginaTutor = (pantalla: Pantalla) =>
  paginaConMarco(
    {
      portal: 'tutor',
      manifest: '/manifest-tutor.webmanifest',
      menu: html`<div id="tutor-sidebar-container"></div>`,
      scripts: ['/js/tesmor-utils.js'],
    },
    pantalla,
  );
