import type { Icono } from '../../estilos/iconos';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { paginaEntrada } from '../comun/pagina';

const PORTALES: [string, string, Icono][] = [
  ['/admin/dashboard.html', 'Personal', 'shield_person'],
  ['/profesor/dashboard.html', 'Profesores', 'co_present'],
  ['/alumnos/dashboard.html', 'Alumnos', 'school'],
  ['/tutor/dashboard.html', 'Padres y tutores', 'family_restroom'],
];

export default paginaEntrada({
  path: '/index.html',
  title: 'Tesmor',
  contenido: html`
<main class="tesmor-column grid min-h-dvh content-center gap-4 p-4">
<h1 class="text-3xl">Tesmor</h1>
<nav class="tesmor-card grid p-2" aria-label="Portales">
${PORTALES.map(([direccion, nombre, dibujo]) => html`<a class="tesmor-btn is-quiet justify-start!" href="${direccion}">${icono(dibujo)}${nombre}</a>`)}
</nav>
</main>`,
});
