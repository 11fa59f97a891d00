import { html } from '../../pages/html';
import { paginaPersonal } from '../comun/pagina';

export default paginaPersonal({
  path: '/admin/dashboard.html',
  title: 'Tesmor - Panel general',
  contenido: html`
<header class="tesmor-hero-header">
<div class="tesmor-hero-body"><h1>Panel general</h1><p class="text-sm text-ink-2">Dirección y control escolar</p></div>
</header>`,
});
