/*
 * Runs the card of pending tasks, made out of two lists: students at risk and overdue debts.
 * pedirTareas joins them, dibujar splits them into pending and done by the marks kept in the
 * browser, and marcar changes a mark and draws again. The marks aren't part of the answer, so
 * drawing reads them afresh.
 */
import { html } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import type { Icono } from '../../../estilos/iconos';
import { vacio } from '../../../runtime/avisos/vacio';
import { escribir, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { recargar, redibujar } from '../../../runtime/listas/cargar-en';
import { porPartes } from '../../../runtime/listas/por-partes';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { estaPermitida } from '../tablero/lienzo';
import { adeudosVencidos, alumnosEnRiesgo } from '../tablero/listas-compartidas';
import { llenar } from '../tablero/llenar';
import { leerHechas, marcarHecha } from './hechas';
import { repartir, reunirTareas, type Tarea } from './tareas';

const LISTA = 'centro-resoluciones-container';
const MES = 30;

/**
 * Keyed by the task's type, so a new type doesn't compile until it has an icon and a text here.
 */
const ACCIONES: Record<Tarea['tipo'], { dibujo: Icono; texto: string }> = {
  riesgo: { dibujo: 'warning', texto: 'Ver expediente' },
  adeudo: { dibujo: 'payments', texto: 'Estado de cuenta' },
};

/** Waits for a list. One that this role may not see has nothing to do for it. */
const siLeToca = <Una>(pedido: Promise<Una[]>): Promise<Una[]> =>
  pedido.catch((error: unknown) => {
    // A 403 becomes an empty list, which counts as an answer. Other errors go on and count as a
    // failed list.
    if (error instanceof PeticionRechazada && error.estado === 403) return [];
    throw error;
  });

/** Asks for the tasks. One missing list is no harm, but only both together can say that there is nothing to do. */
async function pedirTareas(): Promise<Tarea[]> {
  // allSettled lets one list fail without losing the other. Debts aren't even asked for when their
  // card isn't permitted; the plain [] counts as fulfilled.
  const [alumnos, adeudos] = await Promise.allSettled([
    siLeToca(alumnosEnRiesgo(MES)),
    estaPermitida('dash_adeudos') ? siLeToca(adeudosVencidos()) : [],
  ]);
  const tareas = reunirTareas(
    alumnos.status === 'fulfilled' ? alumnos.value : [],
    adeudos.status === 'fulfilled' ? adeudos.value : [],
  );
  const fallida = [alumnos, adeudos].find((una) => una.status === 'rejected');
  // If the students fail and there are two debts, those two are shown. If there are no debts, the
  // error is thrown, so the card doesn't claim that all is in order. When both fail, the students'
  // reason is the one passed on.
  if (!tareas.length && fallida) throw fallida.reason;
  return tareas;
}

function marcar(id: string, { currentTarget: casilla }: Event) {
  // Must come before the redraw, because dibujar reads the marks from storage.
  marcarHecha(id, (casilla as HTMLInputElement).checked);
  redibujar(porId(LISTA));
  void recargar(porId(LISTA));
}

/**
 * `live` compares with the box's real state: a click changes it without lit knowing, and a plain
 * binding could skip the update.
 */
function renglon({ id, tipo, asunto, nombre, detalle, href }: Tarea, hecha: boolean) {
  const { dibujo, texto } = ACCIONES[tipo];
  return html`
    <li class=${hecha ? 'is-done' : ''}>
      <input type="checkbox" class="tesmor-check" title="Marcar como resuelta" aria-label="Marcar como resuelta: ${asunto}: ${nombre}"
        .checked=${live(hecha)} @change=${(evento: Event) => marcar(id, evento)}>
      <span class="dibujo is-${tipo}">${icono(dibujo)}</span>
      <div><b><span>${asunto}: </span>${nombre}</b><p>${detalle}</p></div>
      <a class="tesmor-btn" href=${href} title=${texto}><span>${texto}</span>${icono('chevron_right')}</a>
    </li>`;
}

function contarPendientes(cuantas: number) {
  const insignia = porId('badge-resoluciones-count');
  escribir(insignia.id, cuantas ? `${cuantas} pendientes` : '0 pendientes (Al día)');
  insignia.classList.toggle('is-bad', cuantas > 0);
  insignia.classList.toggle('is-ok', cuantas === 0);
}

function dibujar(tareas: Tarea[]) {
  // Pending and done together make up the list, with the done ones last. The badge counts the
  // pending alone, so it can say 0 while ticked tasks are still listed.
  const { pendientes, resueltas } = repartir(tareas, leerHechas());
  contarPendientes(pendientes.length);
  if (!tareas.length)
    return vacio({
      icon: icono('check_circle'),
      title: '¡Todo en orden!',
      description: 'No tienes acciones críticas pendientes.',
    });
  // Rows are keyed by id, as ticking a task moves its row from one part to the other.
  return html`
    <ul class="tareas">${porPartes(
      [...pendientes, ...resueltas],
      ({ id }) => id,
      (tarea) => renglon(tarea, resueltas.includes(tarea)),
    )}</ul>`;
}

export function cargarResoluciones(): void {
  // Without permission for the card nothing is requested at all.
  if (estaPermitida('dash_resoluciones'))
    void llenar({ id: LISTA, pedir: pedirTareas, dibujar, siFalla: 'Error al cargar tareas pendientes.' });
}
