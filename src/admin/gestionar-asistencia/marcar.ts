import { html } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { botonDeSalida } from '../../runtime/avisos/fallo';
import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { enumerar } from '../../runtime/formato/texto';
import { redibujar } from '../../runtime/listas/cargar-en';
import { idDe } from '../../runtime/registro';
import {
  borrarDia,
  type DiaDeAlumno,
  marcarAsistencia,
  marcarFalta,
  pedirDia,
  quitarAsistencia,
} from '../comun/datos/asistencia-diaria';
import { recargarAnalisis } from './analisis';
import { enDoceHoras } from './detalle';
import { aceptaPerder, aceptaQuitarFalta } from './preguntas';
import { type Estado, leerEstado } from './vocabulario';

export const LISTA = 'registros';

type Casilla = NonNullable<Estado['casilla']>;

interface Cambio {
  /** Asks, where something would be lost. */
  acepta: (dia: DiaDeAlumno) => Promise<boolean>;
  enviar: (dia: DiaDeAlumno) => Promise<unknown>;
  dice: string;
  tipo: TipoNotificacion;
  /** Data that the row shows until the server has told what it made of the mark. */
  supuesto: Partial<DiaDeAlumno>;
}

const aFalta = (dia: DiaDeAlumno) => aceptaPerder('falta', dia);

const FALTA: Partial<DiaDeAlumno> = { estado: 'Faltó' };

const CAMBIOS: Record<Casilla, { poner: Cambio; quitar: Cambio }> = {
  asistio: {
    poner: {
      acepta: (dia) => aceptaPerder('marcar', dia),
      enviar: marcarAsistencia,
      dice: 'Asistencia registrada',
      tipo: 'success',
      supuesto: { estado: 'Asistió', metodo: 'MANUAL' },
    },
    quitar: { acepta: aFalta, enviar: quitarAsistencia, dice: 'Asistencia removida', tipo: 'info', supuesto: FALTA },
  },
  falto: {
    poner: { acepta: aFalta, enviar: marcarFalta, dice: 'Falta registrada', tipo: 'success', supuesto: FALTA },
    quitar: {
      acepta: aceptaQuitarFalta,
      enviar: (dia) => borrarDia(dia, 'No se pudo quitar la falta'),
      dice: 'Falta eliminada',
      tipo: 'info',
      supuesto: { estado: '', id: '' },
    },
  },
};

/** Rows whose own request runs, with the box that was pressed. */
const ocupados = new Map<DiaDeAlumno, { casilla: Casilla; puesta: boolean; fin: Promise<void> }>();

/** Tells a student's day from all others. */
export const claveDe = ({ idAlumno, fecha }: DiaDeAlumno) => `${idDe(idAlumno)} ${fecha}`;

/** Waits until no mark is on its way: what is done next comes after them. */
export const alQuedarMarcados = () => Promise.all([...ocupados.values()].map(({ fin }) => fin));

/** Rows that were marked since a list was asked for: a map for each list on its way. */
const porLlegar = new Set<Map<string, DiaDeAlumno>>();

/** Asks for a list, once earlier marks are in. Marks that are made until it comes are newer, and stay. */
export async function conMarcasRecientes(pedirLista: () => Promise<DiaDeAlumno[]>): Promise<DiaDeAlumno[]> {
  await alQuedarMarcados();
  const marcados = new Map([...ocupados.keys()].map((dia) => [claveDe(dia), dia]));
  porLlegar.add(marcados);
  try {
    const dias = await pedirLista();
    dudosos.clear();
    return dias.map((dia) => marcados.get(claveDe(dia)) ?? dia);
  } finally {
    porLlegar.delete(marcados);
  }
}

/** Locks a row while it is being marked. */
async function ocupar(dia: DiaDeAlumno, accion: () => Promise<void>, pulsada: { casilla: Casilla; puesta: boolean }) {
  if (ocupados.has(dia)) return;
  for (const marcados of porLlegar) marcados.set(claveDe(dia), dia);
  const fin = accion().finally(() => {
    ocupados.delete(dia);
    redibujar(porId(LISTA));
  });
  ocupados.set(dia, { ...pulsada, fin });
  redibujar(porId(LISTA));
  await fin;
}

const ponerAlDia = (dia: DiaDeAlumno, ahora?: DiaDeAlumno) => Object.assign(dia, ahora, { fecha: dia.fecha });

async function releer(dia: DiaDeAlumno): Promise<void> {
  try {
    ponerAlDia(dia, await pedirDia(dia));
  } catch (error) {
    console.warn('[Tesmor] El registro no se pudo volver a leer:', error);
  }
}

/** Whether somebody has written this state: an absence without a method follows from the hour alone. */
const loEscribioAlguien = ({ estado, metodo }: DiaDeAlumno) =>
  estado.trim() !== '' && (metodo !== '' || leerEstado(estado).casilla !== 'falto');

/** Whether somebody has written something that the row doesn't show yet: no mark may wipe it out. */
export const hayNovedad = (vista: DiaDeAlumno, ahora?: DiaDeAlumno): boolean =>
  ahora !== undefined && loEscribioAlguien(ahora) && (ahora.estado !== vista.estado || ahora.entrada !== vista.entrada);

/** Reads the row again before it is written. Gives what to say where somebody else has written there meanwhile. */
export async function revisarAntes(dia: DiaDeAlumno): Promise<string> {
  const ahora = await pedirDia(dia);
  const esNueva = hayNovedad(dia, ahora);
  ponerAlDia(dia, ahora);
  if (!esNueva) return '';
  const { texto = dia.estado } = leerEstado(dia.estado);
  const hora = dia.entrada && `, ${enDoceHoras(dia.entrada)}`;
  return `El registro de ${dia.nombre} cambió mientras tanto: ${texto}${hora}. Revísalo y vuelve a intentarlo.`;
}

function destellar(fila: Element | null) {
  fila?.setAttribute('data-guardada', '');
  setTimeout(() => fila?.removeAttribute('data-guardada'), 600);
}

/** Rows whose last mark failed, until a new list shows how they stand. */
const dudosos = new Set<DiaDeAlumno>();

/** Says whose marks failed, in one notice: on a slow line their rows are out of sight by then. */
function avisarFallo(dia: DiaDeAlumno, error: unknown): void {
  dudosos.add(dia);
  const texto = `Revisa a ${enumerar([...dudosos].map(({ nombre }) => nombre))}.`;
  mostrarNotificacion(mensajeDe(error), 'error', { texto, alPie: true, ...botonDeSalida(error) });
}

async function marcar(dia: DiaDeAlumno, cambio: Cambio, fila: Element | null) {
  const { acepta, enviar, dice, tipo, supuesto } = cambio;
  // At once: after an answer, on a slow line, it would take the place of the next row's question.
  if (!(await acepta(dia))) return;
  try {
    const novedad = await revisarAntes(dia);
    if (novedad) return mostrarNotificacion(novedad, 'warning');
    if (cambio === CAMBIOS.falto.quitar && !dia.id) return;
    await enviar(dia);
  } catch (error) {
    avisarFallo(dia, error);
    await releer(dia); // the mark may have arrived, and only the answer got lost
    return;
  }
  dudosos.delete(dia);
  mostrarNotificacion(dice, tipo, { dura: 2000 });
  destellar(fila);
  Object.assign(dia, supuesto);
  await releer(dia);
  if (ocupados.size === 1) void recargarAnalisis(); // else the last of them does
}

/** Draws one of a row's two boxes. Without its day a row can't be marked. */
export function casillaDe(dia: DiaDeAlumno, casilla: Casilla, leyenda: string) {
  const ocupado = ocupados.get(dia);
  const puesta = ocupado ? ocupado.puesta && ocupado.casilla === casilla : leerEstado(dia.estado).casilla === casilla;
  const alCambiar = ({ currentTarget: caja }: Event) => {
    if (!(caja instanceof HTMLInputElement)) return;
    const cambio = CAMBIOS[casilla][caja.checked ? 'poner' : 'quitar'];
    void ocupar(dia, () => marcar(dia, cambio, caja.closest('tr')), { casilla, puesta: caja.checked });
  };
  return html`<input type="checkbox" class="tesmor-check" aria-label="${leyenda}: ${dia.nombre}"
    data-ocupada=${ocupado !== undefined} .checked=${live(puesta)} ?disabled=${ocupado !== undefined || !dia.fecha} @change=${alCambiar}>`;
}
