import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { paginaTutor } from '../comun/pagina';

export default paginaTutor({
  path: '/tutor/dashboard.html',
  title: 'Tesmor - Panel de tutores',
  scripts: ['/js/tutor/dashboard.js', '/js/tutor/onboarding.js'],
  contenido: html`
${encabezado({ titulo: 'Inicio', texto: html`<span id="tutor-name" class="wrap-anywhere">Tutor</span>` })}
<div id="panel" class="tesmor-main-content grid grid-cols-1 gap-4 xl:grid-cols-2 [&>p]:col-span-full" data-filas="12"></div>`,
});
