import { html } from '../../pages/html';
import type { Fragment } from '../../pages/page';
import { marcadoMenu } from '../../shell/menu/marcado';
import { MENU_TUTOR } from './opciones';

export default {
  path: '/components/tutor-sidebar.html',
  fragment: html`<aside id="sidebar" class="tesmor-sidebar">${marcadoMenu(MENU_TUTOR)}
</aside>`,
} satisfies Fragment;
