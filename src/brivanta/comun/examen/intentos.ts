// The single attempt at each module's exam. It belongs to the account for which the exam was drawn.
import { ahoraEscrito } from '../../../runtime/formato/en-la-escuela';
import { leerRegistro } from '../../../runtime/registro';
import { guardar, leerGuardado, viveSoloEnPagina } from '../almacen';
import { cuentaActual } from '../datos/sesion';
import { MINIMO, REACTIVOS } from '../modulos';

/** Index of the chosen option, by the question's index in the exam. */
export type Respuestas = Record<string, number>;

export interface Intento {
  consumido: boolean;
  moduloId: number;
  /** ISO 8601. */
  fecha: string;
  folio: string;
  /** Null, like the score, for an exam that was passed on another device. */
  aciertos: number | null;
  total: number;
  /** Per cent. */
  score: number | null;
  porcentaje: number | null;
  aprobado: boolean;
  /** The server has credited the module. */
  sincronizadoServidor: boolean;
  respuestas: Respuestas;
}

const deCuenta = (clave: string, cuenta: string) => (cuenta ? `${clave}::${cuenta}` : clave);

export const claveDeIntento = (modulo: number, cuenta = cuentaActual()): string =>
  deCuenta(`tesmor_curso_intento_m${modulo}`, cuenta);

export const claveDeExamen = (modulo: number, cuenta = cuentaActual()): string =>
  deCuenta(`tesmor_curso_examen_m${modulo}_activo`, cuenta);

/** "TESMOR-M1-096354": a label for the attempt until the server gives its own. */
function folioLocal(modulo: number, fecha: string): string {
  let huella = 0;
  for (let i = 0; i < fecha.length; i++) huella = (Math.imul(huella, 31) + fecha.charCodeAt(i)) | 0;
  return `TESMOR-M${modulo}-${String(Math.abs(huella)).padStart(6, '0').slice(-6)}`;
}

/** Tells whether an exam was passed on another device: it is credited, and has no answers here. */
export const esDeOtroDispositivo = ({ sincronizadoServidor, respuestas }: Intento): boolean =>
  sincronizadoServidor && !Object.keys(respuestas ?? {}).length;

/** Removes the figures of an exam that was passed on another device: those that browsers hold are not its own. */
const conLoSabido = (intento: Intento): Intento =>
  esDeOtroDispositivo(intento) ? { ...intento, aciertos: null, score: null, porcentaje: null } : intento;

/** Gives the attempt that has been used, if any. */
export function obtenerIntento(modulo: number, cuenta = cuentaActual()): Intento | null {
  const intento = leerRegistro(leerGuardado(claveDeIntento(modulo, cuenta))) as Intento | null;
  return intento?.consumido ? conLoSabido(intento) : null;
}

const finito = (...valores: unknown[]) =>
  valores.flatMap((valor) => (valor === undefined || !Number.isFinite(Number(valor)) ? [] : Number(valor)))[0];

function escribirIntento(intento: Intento, cuenta: string): Intento {
  guardar(
    claveDeIntento(intento.moduloId, cuenta),
    JSON.stringify(intento),
    '[EvaluacionEngine] El intento solo se recuerda en esta página:',
  );
  return intento;
}

export const guardarPreguntas = (modulo: number, preguntas: object[], cuenta: string): void =>
  guardar(
    claveDeExamen(modulo, cuenta),
    JSON.stringify(preguntas),
    '[EvaluacionEngine] No se pudo cachear examen activo:',
  );

interface PorGuardar extends Partial<Intento> {
  /** The questions that were graded: another tab may have drawn others since. */
  preguntas?: object[];
}

export function guardarIntento(modulo: number, datos: PorGuardar = {}, cuenta = cuentaActual()): Intento {
  const fecha = datos.fecha || ahoraEscrito();
  const score = finito(datos.score, datos.porcentaje) ?? 0;
  const intento = conLoSabido({
    consumido: true,
    moduloId: Number(modulo),
    fecha,
    folio: datos.folio || folioLocal(modulo, fecha),
    aciertos: Number(datos.aciertos) || 0,
    total: Number(datos.total) || REACTIVOS,
    score,
    porcentaje: score,
    aprobado: Boolean(datos.aprobado),
    sincronizadoServidor: Boolean(datos.sincronizadoServidor),
    respuestas: datos.respuestas ?? {},
  });
  escribirIntento(intento, cuenta);
  if (datos.preguntas) guardarPreguntas(modulo, datos.preguntas, cuenta);
  return intento;
}

/** Notes that the server has credited an attempt, and puts its folio in the place of ours. */
export function marcarSincronizado(modulo: number, folio: unknown, cuenta = cuentaActual()): Intento | null {
  const intento = obtenerIntento(modulo, cuenta);
  const suFolio = folio ? { folio: String(folio) } : {};
  return intento && escribirIntento({ ...intento, ...suFolio, sincronizadoServidor: true }, cuenta);
}

/** Tells whether an attempt was passed, so that the server may credit it. */
export const esAcreditable = (intento: Intento | null): intento is Intento =>
  Boolean(intento?.aprobado) && Number(intento?.score) >= MINIMO;

export const seVaConLaPagina = (modulo: number, cuenta: string): boolean =>
  viveSoloEnPagina(claveDeIntento(modulo, cuenta));

/** Gives a text that changes whenever the page has something else to show of an attempt. */
export const firmaDe = (intento: Intento | null): string =>
  intento
    ? [
        intento.score,
        Number(Boolean(intento.aprobado)),
        intento.folio ?? '',
        Number(Boolean(intento.sincronizadoServidor)),
      ].join(':')
    : 'open';
