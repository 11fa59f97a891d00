import { html, nothing, render, type TemplateResult } from 'lit-html';
import { suspensionDe } from '../../../runtime/datos/dia-sin-clases';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { minutosDelDia } from '../../../runtime/formato/hora';
import { pluralizar } from '../../../runtime/formato/texto';
import { idDe } from '../../../runtime/registro';
import { seguirReloj } from '../../../runtime/reloj-pagina';
import { guardarClases } from '../../comun/copias-de-clases';
import {
  type ClaseDelDia,
  estaEnCurso,
  estaRegistrada,
  textoGrado,
  textoGrupo,
  textoHorario,
} from '../../comun/datos/clases';
import type { ClaseEnSuDia } from '../../comun/datos/listas';
import { esMismoDia, yaSeCerro } from '../../comun/horas';
import { cambiar, state } from '../estado';
import { momentos } from '../momentos';
import { sesionAbierta } from '../sesion';

type Situacion = 'En curso' | 'Registrada' | 'Concluida';

/** Classes that were opened, marked or closed here since the server's last list, and when. */
const sucedido = new Map<string, { situacion: Situacion; momento: Date }>();
let llegoLaLista: Date | undefined;

/** Tells whether a class that was open at that moment has closed by itself since. One opened after its end stays open. */
const seCerroDesde = ({ fin }: ClaseDelDia, momento?: Date) =>
  !yaSeCerro(fin, momento) && yaSeCerro(fin, enLaEscuela());

function situacionDe(clase: ClaseDelDia): Situacion | undefined {
  const aqui = sucedido.get(idDe(clase.id));
  const situacion = aqui?.situacion ?? (estaEnCurso(clase) ? 'En curso' : undefined);
  if (situacion === 'En curso' && seCerroDesde(clase, aqui?.momento ?? llegoLaLista)) return 'Concluida';
  return situacion ?? (estaRegistrada(clase) ? 'Registrada' : undefined);
}

type Momento = 'pasada' | 'ahora' | 'proxima' | 'inhabil';

function momentoDe({ inicio, fin: horaFin, enCopia }: ClaseDelDia): Momento {
  const ahora = enLaEscuela();
  const dia = state.fechaSeleccionada;
  if (suspensionDe(state.eventos, formatearFechaInput(dia), enCopia)) return 'inhabil';
  if (!esMismoDia(dia, ahora)) return dia < ahora ? 'pasada' : 'proxima';
  const minuto = minutosDelDia(ahora);
  const fin = minutosDelDia(horaFin);
  if (fin < minuto) return 'pasada';
  return minutosDelDia(inicio) <= minuto && minuto < fin ? 'ahora' : 'proxima';
}

/** Finds the class that is on now, where another one is open. */
export const otraClaseDeAhora = (): ClaseDelDia | undefined =>
  state.clases.find((clase) => momentoDe(clase) === 'ahora' && idDe(clase.id) !== sesionAbierta()?.idClase);

const INSIGNIAS: Record<Situacion | Momento, TemplateResult | typeof nothing> = {
  'En curso': html`<span class="tesmor-badge badge-en-curso"><span class="tesmor-dot"></span>En curso</span>`,
  Registrada: html`<span class="tesmor-badge is-ok">Registrada</span>`,
  Concluida: html`<span class="tesmor-badge">Concluida</span>`,
  ahora: html`<span class="tesmor-badge">Ahora</span>`,
  inhabil: html`<span class="tesmor-badge">Inhábil</span>`,
  pasada: nothing,
  proxima: nothing,
};
const ASPECTOS: Record<Situacion | Momento, string> = {
  'En curso': 'curso',
  Registrada: 'pasada registrada',
  Concluida: 'pasada registrada',
  ahora: 'ahora',
  inhabil: 'pasada',
  pasada: 'pasada',
  proxima: '',
};

const bloque = (hora: string) =>
  html`<span class="tesmor-badge is-info" title="Bloque continuo (${hora} con el mismo grupo)">${hora}</span>`;

/** Says how many students a class has. Without a network the device may not know. */
const alumnosDe = ({ totalAlumnos }: ClaseDelDia) => (totalAlumnos ? `${totalAlumnos} alumnos` : '');

function tarjeta(clase: ClaseDelDia) {
  const id = idDe(clase.id);
  const situacion = situacionDe(clase) ?? momentoDe(clase);
  const elegida = id !== '' && id === sesionAbierta()?.idClase;
  const grado = textoGrado(clase);
  return html`
    <button type="button" class="clase-card ${ASPECTOS[situacion]} ${elegida ? 'selected' : ''}" data-id=${id}
      aria-pressed=${elegida}>
      <span class="flex flex-wrap items-center gap-x-2 gap-y-1">
        <strong class="max-w-full flex-[1_1_auto]">${clase.materia}</strong>
        <span class="flex gap-2">
          ${clase.previa ? bloque('2ª hora') : clase.tieneSiguiente ? bloque('1ª hora') : ''}
          ${INSIGNIAS[situacion]}
        </span>
      </span>
      <span class="flex flex-wrap gap-x-3"><b>${textoGrupo(clase)}${grado && ` · ${grado}`}</b><b>${textoHorario(clase)}</b><span
        class="ml-auto">${alumnosDe(clase)}</span></span>
    </button>`;
}

/** Counts the classes that nobody has begun and that are not over. */
const contarProximas = () =>
  state.clases.filter((clase) => !situacionDe(clase) && ['ahora', 'proxima'].includes(momentoDe(clase))).length;

function mostrarContador(proximas: number) {
  mostrar(proximas > 0, 'contador-clases-proximas');
  escribir('contador-clases-proximas', pluralizar(proximas, 'próxima', 'próximas'));
}

/** Draws the classes of the day, or what shows while there are none. */
export function dibujarClases(): void {
  mostrarContador(contarProximas());
  render(state.clases.length ? state.clases.map(tarjeta) : state.sinClases, porId('clases-container'));
}

/** Draws the classes anew as time goes by: the current one stands out. */
export const seguirLaHora = () => seguirReloj(dibujarClases);

/** Takes in a new list of classes, which has all that happened to them. The earliest comes first. */
export function ponerClases(clases: ClaseDelDia[]): void {
  sucedido.clear();
  llegoLaLista = enLaEscuela();
  cambiar().clases = [...clases].sort((una, otra) => minutosDelDia(una.inicio) - minutosDelDia(otra.inicio));
  momentos.lleganLasClases.ocurre();
}

const EN_EL_REGISTRO: Record<Situacion, Partial<ClaseDelDia>> = {
  'En curso': { estaActiva: true },
  Registrada: {},
  Concluida: { estaActiva: false, estadoLista: 'COMPLETADA' },
};

/** Writes on a class's card, and into the device's copy, what has just happened to the class here. */
export function anotarEnTarjeta({ idClase, fecha }: ClaseEnSuDia, situacion: Situacion): void {
  if (fecha !== formatearFechaInput(state.fechaSeleccionada)) return;
  const clase = state.clases.find(({ id }) => idDe(id) === idClase);
  if (!clase || (situacion === 'Registrada' && situacionDe(clase))) return;
  sucedido.set(idClase, { situacion, momento: enLaEscuela() });
  Object.assign(cambiar(clase), EN_EL_REGISTRO[situacion]);
  void guardarClases(fecha, state.clases);
}
