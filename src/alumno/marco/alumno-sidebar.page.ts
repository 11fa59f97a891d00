import { html } from '../../pages/html';
import type { Fragment } from '../../pages/page';
import { marcadoMenu } from '../../shell/menu/marcado';
import { MENU_ALUMNO } from './opciones';

export default {
  path: '/components/alumno-sidebar.html',
  fragment: html`<aside id="sidebar" class="tesmor-sidebar">${marcadoMenu(MENU_ALUMNO, '', 'TESMOR')}
</aside>`,
} satisfies Fragment;
