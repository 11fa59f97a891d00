import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';

const cabeza = encabezado({
  titulo: 'Mi orientación',
  insignia: { texto: 'Vocacional' },
  texto: 'Descubre tu vocación, tus metas y el camino hacia tu futuro.',
  volver: AL_INICIO,
  acciones: [{ id: 'btn-omitir', texto: 'Omitir por ahora', icono: 'schedule' }],
});

const resultados = html`
<section id="resultados" class="hidden">
<div class="tesmor-card grid justify-items-center gap-2 p-6 text-center">
<span class="text-3xl text-ok" aria-hidden="true">${icono('check_circle')}</span>
<h2 id="titulo-resultados" class="text-xl font-bold" tabindex="-1">¡Tu perfil está listo!</h2>
<p class="text-ink-2">Gracias por completar tu encuesta de orientación.</p>
</div>
<div id="perfil-vocacional" class="mt-4" data-cargando="Cargando tu perfil..."></div>
<p class="mt-4 flex justify-center"><a href="/alumnos/dashboard.html" class="tesmor-btn is-primary is-big">Ir a mi Dashboard →</a></p>
</section>`;

export default paginaAlumno({
  path: '/alumnos/encuesta.html',
  title: 'Mi Orientación — Tesmor',
  scripts: ['/js/alumno/encuesta.js'],
  contenido: html`${cabeza}
<section id="encuesta" data-cargando="Cargando encuesta..."></section>${resultados}`,
});
