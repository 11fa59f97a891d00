import { html } from '../../pages/html';
import { paginaTutor } from '../comun/pagina';

export default paginaTutor({
  path: '/tutor/dashboard.html',
  title: 'Tesmor - Panel de tutores',
  contenido: html`
<header class="tesmor-hero-header">
<div class="tesmor-hero-body"><h1>Inicio</h1><p class="text-sm text-ink-2">Portal de tutores</p></div>
</header>`,
});
