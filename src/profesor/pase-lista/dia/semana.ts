import { html, render } from 'lit-html';
import { guardarCopia, leerCopia } from '../../../runtime/copias';
import { type Evento, pedirEventos } from '../../../runtime/datos/calendario';
import { esInhabil } from '../../../runtime/datos/dia-sin-clases';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { formatoDeFecha } from '../../../runtime/formato/es-mx';
import { formatearFechaInput, parseFechaSegura } from '../../../runtime/formato/fecha';
import { conMayuscula } from '../../../runtime/formato/palabras';
import { alVolverOtroDia, esMismoDia, inicioDeSemana, mostrarHoy, sumarDias } from '../../comun/horas';
import { type DiaInhabil, state } from '../estado';
import { dejarClase } from '../salida';
import { cambiarClases } from './clases';

const DIAS = ['Lun', 'Mar', 'Mié', 'Jue', 'Vie'];

const fechaCorta = formatoDeFecha('dd MMM');
const mesCorto = formatoDeFecha('MMM');

const diasDeLaSemana = () => DIAS.map((_, i) => sumarDias(state.inicioSemana, i));

function tituloDeLaSemana(): string {
  const [lunes, viernes] = [state.inicioSemana, sumarDias(state.inicioSemana, 4)];
  const [desde, hasta] = [lunes, viernes].map((dia) => conMayuscula(mesCorto(dia)));
  return desde === hasta
    ? `${lunes.getDate()} - ${viernes.getDate()} ${hasta} ${viernes.getFullYear()}`
    : `${lunes.getDate()} ${desde} - ${viernes.getDate()} ${hasta}`;
}

function diaDeLaSemana(dia: Date, i: number) {
  const fecha = formatearFechaInput(dia);
  const inhabil = state.diasInhabilesSemana[fecha];
  const elegido = esMismoDia(dia, state.fechaSeleccionada);
  const clases = [
    'week-day',
    esMismoDia(dia, new Date()) && 'is-today',
    elegido && 'selected',
    inhabil && 'is-inhabil',
  ].filter(Boolean);
  return html`
    <button type="button" class=${clases.join(' ')} data-fecha=${fecha} aria-pressed=${elegido} title=${inhabil?.titulo ?? ''}>
      ${DIAS[i]}<strong>${dia.getDate()}</strong>${inhabil && html`<span class="pill-inhabil">Inhábil</span>`}
    </button>`;
}

/** Draws the week's days, and the titles and notice of the chosen one. */
function dibujarSemana(): void {
  const hoy = new Date();
  const esHoy = esMismoDia(state.fechaSeleccionada, hoy);
  render(diasDeLaSemana().map(diaDeLaSemana), porId('week-days'));
  escribir('week-title', tituloDeLaSemana());
  mostrar(!(esHoy && esMismoDia(state.inicioSemana, inicioDeSemana(hoy))), 'btn-hoy');
  escribir('clases-titulo', esHoy ? 'Mis clases hoy' : 'Mis clases');
  escribir('fecha-corta', fechaCorta(state.fechaSeleccionada));
  mostrarDiaInhabil(state.diasInhabilesSemana[formatearFechaInput(state.fechaSeleccionada)]);
}

function mostrarDiaInhabil(inhabil?: DiaInhabil) {
  mostrar(inhabil !== undefined, 'banner-dia-inhabil-pase');
  if (!inhabil) return;
  escribir('texto-titulo-inhabil', inhabil.titulo);
  escribir(
    'texto-desc-inhabil',
    `${inhabil.descripcion}. Fecha no lectiva en el calendario escolar; las inasistencias en este día no generan penalizaciones automáticas.`,
  );
}

/** Gives the school calendar's days without classes, each with its reason. */
export function diasInhabiles(eventos: Evento[]): Record<string, DiaInhabil> {
  const dias: Record<string, DiaInhabil> = {};
  for (const evento of eventos.filter(esInhabil)) {
    const fin = formatearFechaInput(evento.Fecha_Fin || evento.Fecha_Inicio);
    let dia = parseFechaSegura(formatearFechaInput(evento.Fecha_Inicio));
    for (; dia && formatearFechaInput(dia) <= fin; dia = sumarDias(dia, 1))
      dias[formatearFechaInput(dia)] = {
        titulo: evento.Titulo || 'Suspensión oficial',
        descripcion: evento.Descripcion || 'Día inhábil según calendario escolar',
        tipo: evento.Tipo_Evento ?? '',
      };
  }
  return dias;
}

function ponerEventos(eventos: Evento[]) {
  state.diasInhabilesSemana = diasInhabiles(eventos);
  dibujarSemana();
}

/** Shows the week's days without classes, first from the device's copy. */
async function cargarEventosCalendarioSemana(): Promise<void> {
  const semana = state.inicioSemana;
  const copia = `tesmor_semana_escolar_${formatearFechaInput(semana)}`;
  const guardados = leerCopia<Evento[]>(copia)?.datos;
  if (guardados) ponerEventos(guardados);
  try {
    const eventos = await pedirEventos(semana, sumarDias(semana, 4));
    guardarCopia(copia, eventos);
    if (esMismoDia(semana, state.inicioSemana)) ponerEventos(eventos);
  } catch (error) {
    console.warn('[Pase de lista] Calendario escolar sin respuesta:', error);
  }
}

async function irA(fecha: Date, semana = state.inicioSemana): Promise<void> {
  if (!(await dejarClase())) return;
  const esOtraSemana = !esMismoDia(semana, state.inicioSemana);
  state.fechaSeleccionada = fecha;
  state.inicioSemana = semana;
  dibujarSemana();
  if (esOtraSemana) void cargarEventosCalendarioSemana();
  await cambiarClases();
}

export const seleccionarDia = (dia: string): Promise<void> => irA(parseFechaSegura(dia) ?? new Date());

/** Goes one week back or on: to today if it is in that week, else to Monday. */
export function navegarSemana(direccion: -1 | 1): Promise<void> {
  const semana = sumarDias(state.inicioSemana, 7 * direccion);
  const hoy = new Date();
  const estaHoy = hoy >= semana && hoy < sumarDias(semana, 5);
  return irA(estaHoy ? hoy : semana, semana);
}

export const irAHoy = (): Promise<void> => irA(new Date(), inicioDeSemana(new Date()));

/** Gives today; at weekends the next Monday. */
function diaDeTrabajo(): Date {
  const hoy = new Date();
  const hastaElLunes = [1, 0, 0, 0, 0, 0, 2][hoy.getDay()] ?? 0;
  return hastaElLunes ? sumarDias(hoy, hastaElLunes) : hoy;
}

export function inicializarFecha(): void {
  mostrarHoy();
  state.fechaSeleccionada = diaDeTrabajo();
  state.inicioSemana = inicioDeSemana(state.fechaSeleccionada);
  dibujarSemana();
  void cargarEventosCalendarioSemana();
  alVolverOtroDia(() => {
    mostrarHoy();
    void irA(diaDeTrabajo(), inicioDeSemana(diaDeTrabajo()));
  });
}
