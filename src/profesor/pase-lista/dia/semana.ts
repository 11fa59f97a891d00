import { html, render } from 'lit-html';
import { guardarCopia, leerCopia } from '../../../runtime/copias';
import { type Evento, pedirEventos } from '../../../runtime/datos/calendario';
import { suspensionDe } from '../../../runtime/datos/dia-sin-clases';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../../runtime/formato/es-mx';
import { formatearFechaInput, parseFechaSegura } from '../../../runtime/formato/fecha';
import { conMayuscula } from '../../../runtime/formato/palabras';
import { texto } from '../../../runtime/registro';
import { copias } from '../../comun/dispositivo';
import { alVolverOtroDia, esMismoDia, inicioDeSemana, mostrarHoy, sumarDias } from '../../comun/horas';
import { dejarClase } from '../dejar-clase';
import { cambiar, state } from '../estado';
import { momentos } from '../momentos';
import { cambiarClases } from './clases';

const DIAS = ['Lun', 'Mar', 'Mié', 'Jue', 'Vie', 'Sáb', 'Dom'];
const SABADO = DIAS.indexOf('Sáb');

const fechaCorta = formatoDeFecha('dd MMM');
const mesCorto = formatoDeFecha('MMM');

/** Lists the days of the week that begins on `lunes`. Its last two are there for who teaches then. */
const diasDeLaSemana = (lunes = state.inicioSemana): Date[] =>
  DIAS.flatMap((nombre, i) => (i < SABADO || state.diasConClases.has(nombre) ? sumarDias(lunes, i) : []));

const nombreCorto = (dia: Date) => DIAS[(dia.getDay() + 6) % 7] ?? '';

function tituloDeLaSemana(): string {
  const [lunes, ultimo = lunes] = [state.inicioSemana, diasDeLaSemana().at(-1)];
  const [desde, hasta] = [lunes, ultimo].map((dia) => conMayuscula(mesCorto(dia)));
  return desde === hasta
    ? `${lunes.getDate()} - ${ultimo.getDate()} ${hasta} ${ultimo.getFullYear()}`
    : `${lunes.getDate()} ${desde} - ${ultimo.getDate()} ${hasta}`;
}

function casilla(dia: Date) {
  const fecha = formatearFechaInput(dia);
  const inhabil = suspensionDe(state.eventos, fecha);
  const elegido = esMismoDia(dia, state.fechaSeleccionada);
  const clases = [
    'week-day',
    esMismoDia(dia, enLaEscuela()) && 'is-today',
    elegido && 'selected',
    inhabil && 'is-inhabil',
  ].filter(Boolean);
  return html`
    <button type="button" class=${clases.join(' ')} data-fecha=${fecha} aria-pressed=${elegido} title=${inhabil?.Titulo ?? ''}>
      ${nombreCorto(dia)}<strong>${dia.getDate()}</strong>${inhabil && html`<span class="pill-inhabil">Inhábil</span>`}
    </button>`;
}

/** Draws the week's days, and the titles and notice of the chosen one. */
export function dibujarSemana(): void {
  const hoy = enLaEscuela();
  const esHoy = esMismoDia(state.fechaSeleccionada, hoy);
  render(diasDeLaSemana().map(casilla), porId('week-days'));
  escribir('week-title', tituloDeLaSemana());
  mostrar(!(esHoy && esMismoDia(state.inicioSemana, inicioDeSemana(hoy))), 'btn-hoy');
  escribir('clases-titulo', esHoy ? 'Mis clases hoy' : 'Mis clases');
  escribir('fecha-corta', fechaCorta(state.fechaSeleccionada));
  mostrarDiaInhabil(suspensionDe(state.eventos, formatearFechaInput(state.fechaSeleccionada)));
}

function mostrarDiaInhabil(inhabil?: Evento) {
  mostrar(inhabil !== undefined, 'banner-dia-inhabil-pase');
  if (!inhabil) return;
  escribir('texto-titulo-inhabil', inhabil.Titulo || 'Suspensión oficial');
  escribir(
    'texto-desc-inhabil',
    `${inhabil.Descripcion || 'Día inhábil según calendario escolar'}. Fecha no lectiva en el calendario escolar; las inasistencias en este día no generan penalizaciones automáticas.`,
  );
}

/** Notes on which weekdays this teacher has classes. Named in full or in short. */
function notarDias(dias: string[]): void {
  const nuevos = dias.map((dia) => dia.slice(0, 3)).filter((dia) => !state.diasConClases.has(dia));
  if (nuevos.length) cambiar().diasConClases = new Set([...state.diasConClases, ...nuevos]);
}

/** Reads in the device's copy of the timetable on which weekdays this teacher has classes. */
async function leerDiasDelHorario(): Promise<void> {
  const horario = await copias()?.obtenerHorario();
  notarDias((horario ?? []).map((clase) => texto(clase, 'dia_semana', 'Dia_Semana')));
}

/** Shows the week's days without classes, first from the device's copy. */
async function cargarEventosCalendarioSemana(): Promise<void> {
  const semana = state.inicioSemana;
  const copia = `tesmor_semana_escolar_${formatearFechaInput(semana)}`;
  const guardados = leerCopia<Evento[]>(copia)?.datos;
  if (guardados) cambiar().eventos = guardados;
  try {
    const eventos = await pedirEventos(semana, sumarDias(semana, DIAS.length - 1));
    guardarCopia(copia, eventos);
    if (esMismoDia(semana, state.inicioSemana)) cambiar().eventos = eventos;
  } catch (error) {
    console.warn('[Pase de lista] Calendario escolar sin respuesta:', error);
  }
}

/** Shows a day's classes. Tells whether the server answered. */
function mostrarDia(fecha: Date, semana: Date): Promise<boolean> {
  const esOtraSemana = !esMismoDia(semana, state.inicioSemana);
  cambiar().fechaSeleccionada = fecha;
  cambiar().inicioSemana = semana;
  if (esOtraSemana) void cargarEventosCalendarioSemana();
  return cambiarClases();
}

async function irA(fecha: Date, semana = state.inicioSemana): Promise<void> {
  if (await dejarClase()) await mostrarDia(fecha, semana);
}

export const seleccionarDia = (dia: string): Promise<void> => irA(parseFechaSegura(dia) ?? enLaEscuela());

/** Goes one week back or on: to today if it is in that week, else to Monday. */
export function navegarSemana(direccion: -1 | 1): Promise<void> {
  const semana = sumarDias(state.inicioSemana, 7 * direccion);
  const hoy = diasDeLaSemana(semana).find((dia) => esMismoDia(dia, enLaEscuela()));
  return irA(hoy ?? semana, semana);
}

export const irAHoy = (): Promise<void> => irA(enLaEscuela(), inicioDeSemana(enLaEscuela()));

/** Shows today's classes; at a weekend without any, those of the next Monday. */
export async function empezarElDia(): Promise<void> {
  const hoy = enLaEscuela();
  const semana = inicioDeSemana(hoy);
  const respondio = await mostrarDia(hoy, semana);
  if (hoy < sumarDias(semana, SABADO) || state.clases.length || !esMismoDia(state.fechaSeleccionada, hoy)) return;
  // Where nobody answers and the device knows no timetable, there may be classes today.
  if (!respondio && !state.diasConClases.size) return;
  const lunes = sumarDias(semana, DIAS.length);
  await mostrarDia(lunes, lunes);
}

export function inicializarFecha(): void {
  mostrarHoy();
  momentos.lleganLasClases.escuchar(() => notarDias([nombreCorto(state.fechaSeleccionada)]));
  addEventListener('tesmor:offline-package-updated', leerDiasDelHorario);
  void leerDiasDelHorario();
  void cargarEventosCalendarioSemana();
  alVolverOtroDia(async () => {
    mostrarHoy();
    if (await dejarClase()) await empezarElDia();
  });
}
