// The roll call's autosave: a debounce, and a retry for marks that neither the school nor the device has taken.
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import type { MetodoCaptura } from '../../../runtime/tipos/asistencia';
import type { Lote } from '../../comun/datos/pase-lista';
import { hayMarcasSinGuardar, sePuedeMarcar, state } from '../estado';
import { type Sesion, sesionAbierta } from '../sesion';
import { dejarAlSalir, entregar } from './entrega';
import { mostrarGuardado } from './indicador';
import { contarAPestanas } from './pestanas';

const PAUSA_MS = 2000;
const ESPERA_MAXIMA_MS = 5000;
const REINTENTO_MS = 15_000;

const OBSERVACIONES: Record<MetodoCaptura, string> = {
  BLE_PROXIMITY: 'Bluetooth Low Energy',
  NFC_CONTACT: 'Contacto NFC',
};

let espera: ReturnType<typeof setTimeout> | undefined;
/** When the oldest unsaved mark was made. */
let desde: number | undefined;
let enCurso: Promise<void> | undefined;
let otraVez = false;

/** The autosave's debounce: saves 2 seconds after the last mark, and at the latest 5 seconds after the first. */
export function programarAutoguardado(): void {
  clearTimeout(espera);
  desde ??= Date.now();
  const queda = desde + ESPERA_MAXIMA_MS - Date.now();
  espera = setTimeout(guardarAsistencia, Math.min(PAUSA_MS, queda));
  contarAPestanas();
}

/** Saves the marks, one batch at a time: called during a save, it adds another one after it. Never fails. */
export function guardarAsistencia(): Promise<void> {
  desde = undefined;
  if (enCurso) otraVez = true;
  enCurso ??= guardarHastaTerminar()
    .catch((error) => console.error('[Pase de lista] Guardado interrumpido:', error))
    .finally(() => {
      enCurso = undefined;
    });
  return enCurso;
}

/** Tells whether marks are left. Those of students who go out count, too, if the school has not heard of them yet. */
const quedanMarcas = () =>
  hayMarcasSinGuardar() || (sePuedeMarcar() && Object.keys(state.asistenciaModificada).length > 0);

/** Saves until nothing is left, with marks that are made meanwhile. False where some can't be saved now. */
export async function guardarTodo(): Promise<boolean> {
  for (let antes = ''; quedanMarcas(); ) {
    const ahora = JSON.stringify([state.asistenciaModificada, state.marcadaEn]);
    if (ahora === antes) return false;
    antes = ahora;
    await guardarAsistencia();
  }
  return true;
}

/**
 * Stores unsaved marks on the device when the page ends or the class is left, also those that the school has refused.
 */
export function guardarAlSalir(): void {
  const sesion = sesionAbierta();
  if (!sesion || !sePuedeMarcar()) return;
  const lote = loteDe(sesion);
  if (lote.asistencias.length) dejarAlSalir(sesion, lote);
}

/** Saves because the teacher asks for it: refused marks get another try. */
export async function volverAGuardar(): Promise<void> {
  const sesion = sesionAbierta();
  if (!sePuedeMarcar())
    return mostrarNotificacion(
      'Debes activar la clase o ingresar a modo edición antes de guardar asistencias',
      'warning',
    );
  if (sesion) sesion.rechazos = {};
  return guardarAsistencia();
}

async function guardarHastaTerminar(): Promise<void> {
  do {
    otraVez = false;
    const sesion = sesionAbierta();
    if (sesion && sePuedeMarcar()) await guardarUnaVez(sesion);
  } while (otraVez);
}

async function guardarUnaVez(sesion: Sesion): Promise<void> {
  const lote = loteDe(sesion, sesion.rechazos);
  const { asistencias } = lote;
  if (!asistencias.length) return;
  mostrarGuardado('guardando', 'Guardando...');
  const resultado = await entregar(sesion, lote);
  if (resultado === 'Pendiente de conexión') espera = setTimeout(guardarAsistencia, REINTENTO_MS);
  const rechazo = asistencias.map(({ id_alumnado }) => sesion.rechazos[id_alumnado]).find(Boolean);
  if (rechazo) mostrarGuardado('error', rechazo.motivo);
  else mostrarGuardado(resultado === 'Pendiente de conexión' ? 'error' : 'exito', resultado);
}

/** Gives the marks to save, without those that were refused. */
function loteDe({ clase, fecha }: Sesion, rechazos: Partial<Sesion['rechazos']> = {}): Lote {
  const asistencias = Object.entries(state.asistenciaModificada)
    .filter(([id, estado]) => rechazos[id]?.estado !== estado)
    .map(([id, estado]) => ({
      id_alumnado: id,
      estado,
      observaciones: observacionDe(id),
      timestamp_captura: state.marcadaEn[id],
      solo_sin_marca: state.soloSinMarca[id],
    }));
  return { id_horario_clase: clase.id, fecha, asistencias };
}

function observacionDe(id: string): string | null {
  const metodo = state.metodosHardware[id];
  if (state.noEnAula[id]) return 'No está en el aula';
  return metodo ? OBSERVACIONES[metodo] : null;
}
