import { encabezado } from '../../pages/encabezado';
import { barraDeFiltros, buscador, desplegable } from '../../pages/filtros';
import { tarjetaDeGrafica } from '../../pages/grafica';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { NIVELES_DE_RIESGO } from '../../pages/niveles-de-riesgo';
import { panelLateral } from '../../pages/panel';
import { AL_INICIO } from '../comun/direcciones';

export const cabeza = encabezado({
  titulo: 'Grupos tutorados',
  volver: AL_INICIO,
  insignia: { id: 'ciclo', texto: 'Ciclo escolar' },
});

export const sinGrupos = html`
<section id="sin-grupos" class="tesmor-card hidden"><div class="tesmor-empty">${icono('co_present')}
<h2>Aún no acompañas a ningún grupo</h2>
<p class="text-sm">Elige uno del catálogo para ver su asistencia, sus alertas y a los tutores de sus alumnos.</p>
<button type="button" id="elegir-primero" class="tesmor-btn is-primary">Elegir un grupo</button>
</div></section>`;

const graficas = html`
<div class="grid gap-4 lg:grid-cols-[minmax(0,2fr)_minmax(0,1fr)]">
${tarjetaDeGrafica({ id: 'materias', titulo: 'Asistencia por materia', seDesplaza: true, alto: 320 })}
${tarjetaDeGrafica({ id: 'riesgo', titulo: 'Alerta temprana', alto: 320 })}
</div>`;

const alumnos = html`
<section class="tesmor-card is-list" aria-labelledby="alumnos-titulo">
<h2 id="alumnos-titulo" class="px-4 pt-4">Alumnos del grupo</h2>
${barraDeFiltros('filtros', [
  buscador({ nombre: 'buscado', ejemplo: 'Alumno, control o tutor' }),
  desplegable({
    nombre: 'nivel',
    todos: 'Todos los niveles',
    opciones: NIVELES_DE_RIESGO,
  }),
])}
<div id="alumnos"></div>
</section>`;

export const tablero = html`
<div class="mb-4 flex items-end gap-3">
<div class="tesmor-field min-w-0 flex-1 sm:max-w-xl"><label for="grupo">Grupo</label><select id="grupo" class="tesmor-input"><option>Cargando...</option></select></div>
<button type="button" id="elegir-grupos" class="tesmor-btn" title="Elegir los grupos que acompañas">${icono('co_present')}<span class="narrow:sr-only">Elegir grupos</span></button>
</div>
<div id="espera"></div>
<div id="tablero" class="hidden flex flex-col gap-4"><div id="cifras"></div>${alumnos}${graficas}</div>`;

export const ficha = panelLateral({
  id: 'ficha',
  titulo: 'Ficha del alumno',
  atiendeLaPantalla: true,
  soloLectura: true,
  contenido: html`<div id="ficha-datos"></div>`,
  pie: html`<button type="button" class="tesmor-btn" data-close-modal>Cerrar</button><a id="ficha-chat" class="tesmor-btn is-primary">${icono('forum')}Escribir al tutor</a>`,
});

export const catalogo = panelLateral({
  id: 'catalogo',
  titulo: 'Grupos del plantel',
  atiendeLaPantalla: true,
  contenido: html`
<p class="mb-3 flex flex-wrap items-center gap-2 text-sm text-ink-2"><span id="catalogo-ciclo" class="tesmor-badge is-info">Ciclo escolar</span><span id="catalogo-total" role="status"></span></p>
<form id="catalogo-filtros" autocomplete="off">${buscador({ nombre: 'buscado', ejemplo: 'Grado, grupo, turno o tutor' })}</form>
<div id="catalogo-grupos" class="mt-3"></div>`,
});
