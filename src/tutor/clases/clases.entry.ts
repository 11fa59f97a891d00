import { html, type TemplateResult } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type Clases, pedirClases } from '../comun/datos/clases';
import { copiaDelHijo, delHijo, idDelHijo, seTrataDe } from '../comun/hijo';
import { retrato } from '../comun/retrato';
import { tarjetaDeClase } from './clase';

const SIN_RED = {
  conCopia: 'Modo offline — Mostrando horario y materias guardados previamente.',
  sinCopia: 'No fue posible cargar las materias. Verifique su conexión o recargue la página.',
};

async function preguntar(): Promise<Clases> {
  const datos = await delHijo(pedirClases(idDelHijo()));
  seTrataDe(datos.hijo.id);
  return datos;
}

const dato = (id: string, nombre: string, valor: string) =>
  html`<li id=${id} class="wrap-anywhere">${nombre}: ${valor || '—'}</li>`;

/** Draws the child whose classes the page lists. */
const tarjetaDelHijo = ({ hijo, clases }: Clases): TemplateResult => html`
  <section class="tesmor-card flex gap-3 p-4">
    <span id="student-avatar">${retrato({ foto: hijo.foto, nombre: hijo.nombre })}</span>
    <div class="min-w-0 grow">
      <h2 id="student-name-header" class="text-lg font-bold wrap-anywhere">${hijo.nombre || 'Estudiante'}</h2>
      <ul class="flex flex-wrap gap-x-4 text-sm text-ink-2">
        ${dato('student-meta-grade', 'Grado', hijo.grado)} ${dato('student-meta-group', 'Grupo', hijo.grupo)}
        ${dato('student-meta-shift', 'Turno', hijo.turno)} ${dato('student-meta-control', 'Control', hijo.control)}
        <li>Materias: <span id="total-materias-badge">${clases.length}</span></li>
      </ul>
    </div>
  </section>`;

const sinClases = () =>
  vacio({
    icon: icono('school'),
    title: 'Sin materias',
    description: 'El plantel aún no ha asignado materias a este grupo.',
  });

const dibujar = (datos: Clases) => html`
  ${tarjetaDelHijo(datos)}
  ${
    datos.clases.length
      ? html`<p class="text-sm text-ink-2">Asistencia a cada materia en este periodo</p>
          <div id="clases-grid" class="grid items-start gap-4 md:grid-cols-2 xl:grid-cols-3">${datos.clases.map((clase) => tarjetaDeClase(clase, datos.hijo.id))}</div>`
      : html`<div id="empty-clases">${sinClases()}</div>`
  }`;

iniciarPantalla(() =>
  cargarEn(porId('clases'), preguntar, dibujar, () => copiaDelHijo('clases'), {
    seGuarda: ({ clases }) => clases.length > 0,
    sinRed: SIN_RED,
  }),
);
