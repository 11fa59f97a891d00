// What a form says in the place of choices that the school has not made yet, with the page where they are made.
import { html, nothing, render } from 'lit-html';
import { alLado, FalloConSalida } from '../../runtime/avisos/fallo';
import { type Opcion, ofrecer } from '../../runtime/formulario/opciones';

const estructura = (que: string) => `/admin/gestion-academica.html?tab=${que}`;
const cobranza = (que: string) => `/admin/cobranza/configuracion.html?tab=${que}`;

const POR_CREAR = {
  grados: ['Aún no hay grados.', 'Crear grados', estructura('grados')],
  grupos: ['Aún no hay grupos.', 'Crear grupos', estructura('grupos')],
  turnos: ['Aún no hay turnos.', 'Crear turnos', estructura('turnos')],
  tiposPeriodo: ['Aún no hay tipos de período.', 'Crear tipos de período', estructura('tipos-periodo')],
  ciclos: ['Aún no hay ciclos escolares.', 'Crear un ciclo', '/admin/ciclos-escolares.html'],
  cicloSiguiente: ['El ciclo escolar terminó.', 'Crear o activar el siguiente', '/admin/ciclos-escolares.html'],
  cicloPorEmpezar: ['El ciclo escolar aún no empieza.', 'Revisar su fecha de inicio', '/admin/ciclos-escolares.html'],
  materias: ['No hay materias que elegir.', 'Crear materias', '/admin/asignaciones.html?tab=materias'],
  profesores: ['Aún no hay profesores.', 'Registrar profesores', '/admin/asignaciones.html?tab=profesores'],
  asignaciones: ['Asigna primero quién la da.', 'Ir a Plantilla docente', '/admin/asignaciones.html'],
  conceptos: ['Aún no hay conceptos de cobro.', 'Crear conceptos', '/admin/cobranza/conceptos.html'],
  metodosDePago: ['Aún no hay métodos de pago.', 'Crear métodos de pago', cobranza('metodos-pago')],
  cajas: ['El plantel no tiene cajas activas.', 'Ir a Cajas', cobranza('cajas')],
} as const;

export type PorCrear = keyof typeof POR_CREAR;

export const esPorCrear = (catalogo: string): catalogo is PorCrear => catalogo in POR_CREAR;

/** Says that nothing can be done before, and leads there: for a form that has just been sent. */
export function sinCrear(que: PorCrear): FalloConSalida {
  const [falta, texto, href] = POR_CREAR[que];
  return new FalloConSalida(falta, { texto, href });
}

/** Says what is missing, and leads there beside this page: what was written here stays. */
export function faltaCrear(que: PorCrear) {
  const [falta, texto, href] = POR_CREAR[que];
  const { aparte } = alLado({ texto, href });
  return html`${falta} <a class="tesmor-link" href=${href} target=${aparte ? '_blank' : nothing}>${texto}</a>`;
}

const idDeLinea = ({ id }: HTMLSelectElement) => `${id}-por-crear`;

/** Opens a line under the select's own field, or at the end of a part of the page that is marked for it. */
function abrirLinea(lista: HTMLSelectElement): HTMLElement | null {
  const lugar = lista.closest('.tesmor-field, [data-por-crear]');
  if (!lugar) return null; // filters of an empty list need no more words
  const linea = Object.assign(document.createElement('p'), {
    id: idDeLinea(lista),
    className: 'hint text-xs text-ink-2',
  });
  if (lugar.matches('.tesmor-field')) lista.after(linea);
  else lugar.append(linea);
  lista.setAttribute('aria-describedby', `${linea.id} ${lista.getAttribute('aria-describedby') ?? ''}`.trim());
  return linea;
}

/** Fills a select with what the school has made of this. Where it has nothing, the form says so. */
export function ofrecerLoCreado(
  que: PorCrear,
  lista: HTMLSelectElement,
  opciones: readonly Opcion[],
  falta = opciones.length === 0,
): void {
  ofrecer(lista, opciones);
  const puesta = document.getElementById(idDeLinea(lista));
  const linea = falta ? (puesta ?? abrirLinea(lista)) : puesta;
  if (!linea) return;
  linea.hidden = !falta;
  render(falta ? faltaCrear(que) : '', linea);
  window.TesmorEnforcePermissions?.();
}
