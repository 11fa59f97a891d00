import { html } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { formatoDeDia } from '../../runtime/formato/forma-propia';
import { conMiles } from '../../runtime/formato/texto';
import { insignia, type Tono } from '../../runtime/insignia';
import { redibujar } from '../../runtime/listas/cargar-en';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { cambiarEstado, type Periodo, pedirPeriodos } from '../comun/datos/periodos';
import { ESTADOS_DE_PERIODO } from '../comun/periodos';

const TONOS: Record<string, Tono> = { ACTIVO: 'ok', EN_CAPTURA: 'warn', CERRADO: 'bad' };

const escribirDia = formatoDeDia('d/M/yyyy', '—');

/** Gives the states to choose from. One that the list lacks, or none at all, stays until somebody chooses another. */
const estadosPara = ({ estado }: Periodo): readonly (readonly [string, string])[] =>
  ESTADOS_DE_PERIODO.some(([codigo]) => codigo === estado)
    ? ESTADOS_DE_PERIODO
    : [[estado, estado], ...ESTADOS_DE_PERIODO];

/** Changes a period's state. Where the server refuses, the old one shows again; then the list is loaded anew. */
async function cambiar(periodo: Periodo, estado: string, recargar: () => unknown): Promise<void> {
  try {
    mostrarNotificacion((await cambiarEstado(periodo, estado)) || 'Estado actualizado', 'success');
  } catch (error) {
    console.warn(`[Tesmor] Período ${periodo.id} como estaba:`, error);
    mostrarNotificacion('Error al cambiar estado del período', 'error', { texto: mensajeDe(error) });
    redibujar(porId('periodos'));
  }
  void recargar();
}

let antes = Promise.resolve();

/** Sends each choice after the one before: arrow keys make several at once. */
function alElegir(periodo: Periodo, { value }: HTMLSelectElement, recargar: () => unknown): void {
  antes = antes.then(() => cambiar(periodo, value, recargar));
}

const columnas = (recargar: () => void): Columna<Periodo>[] => [
  { papel: 'orden', titulo: '#', celda: ({ numero }) => numero },
  { papel: 'nombre', titulo: 'Período', celda: ({ nombre }) => nombre },
  { titulo: 'Fechas', celda: ({ inicio, fin }) => `${escribirDia(inicio)} - ${escribirDia(fin)}` },
  { titulo: 'Captura', celda: ({ calificaciones }) => `${conMiles(calificaciones)} calificaciones` },
  { papel: 'estado', titulo: 'Estado', celda: ({ estado }) => (estado ? insignia(estado, TONOS[estado]) : '') },
  {
    papel: 'acciones',
    titulo: 'Cambiar estado',
    celda: (periodo) => html`
      <select class="tesmor-input" aria-label="Estado de ${periodo.nombre}" data-actua
        @change=${({ target }: Event) => alElegir(periodo, target as HTMLSelectElement, recargar)}>
        ${estadosPara(periodo).map(([codigo, texto]) => html`<option value=${codigo} .selected=${live(codigo === periodo.estado)}>${texto}</option>`)}
      </select>`,
  },
];

/** Prepares the list of all cycles' evaluation periods. Any of them can be put into any state. */
export function prepararPeriodos(alCrear: () => unknown) {
  const lista = prepararLista<Periodo>('periodos', {
    pedir: pedirPeriodos,
    columnas: columnas(() => void lista.recargar()),
    clave: ({ id }) => id,
    cosas: 'períodos',
    vacio: {
      title: 'Sin períodos de evaluación',
      description: 'Crea el primer período (parcial o semestre) para habilitar la captura docente.',
      actionText: 'Nuevo Período',
      onAction: alCrear,
    },
  });
  return lista;
}
