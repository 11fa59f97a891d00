import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import type { MetodoCaptura } from '../../../runtime/tipos/asistencia';
import type { Lote } from '../../comun/marcas';
import { hayMarcasSinGuardar, sePuedeMarcar, state } from '../estado';
import { type Sesion, sesionAbierta } from '../sesion';
import { dejarAlSalir, entregar } from './entrega';
import { mostrarEstadoGuardadoSilencioso } from './indicador';

const AUTOSAVE_DELAY = 2000;

const OBSERVACIONES: Record<MetodoCaptura, string> = {
  BLE_PROXIMITY: 'Bluetooth Low Energy',
  NFC_CONTACT: 'Contacto NFC',
};

let espera: ReturnType<typeof setTimeout> | undefined;
let enCurso: Promise<void> | undefined;
let otraVez = false;
let corte = new AbortController();

/** The teacher wants to go on: the device takes the marks for which the server has no answer yet, and those after them. */
export const dejarDeEsperar = (): void => corte.abort();

/** Saves when the teacher has stopped marking for a moment. */
export function programarAutoguardado(): void {
  clearTimeout(espera);
  espera = setTimeout(guardarAsistencia, AUTOSAVE_DELAY);
}

/** Saves the marks, one batch after the other. Ends when nothing more can be done for them now, and never fails. */
export function guardarAsistencia(): Promise<void> {
  if (enCurso) otraVez = true;
  enCurso ??= guardarHastaTerminar()
    .catch((error) => console.error('[Pase de lista] Guardado interrumpido:', error))
    .finally(() => {
      enCurso = undefined;
    });
  return enCurso;
}

/** Saves also what is marked meanwhile. Tells whether nothing is left: some marks cannot be kept now. */
export async function guardarTodo(): Promise<boolean> {
  for (let antes = ''; hayMarcasSinGuardar(); ) {
    const ahora = JSON.stringify(state.asistenciaModificada);
    if (ahora === antes) return false;
    antes = ahora;
    await guardarAsistencia();
  }
  return true;
}

/** The page is about to end and can wait for nobody: the device has taken the marks when this returns, if it can. */
export function guardarAlSalir(): void {
  const sesion = sesionAbierta();
  if (!sesion || !sePuedeMarcar() || !hayMarcasSinGuardar()) return;
  const lote = loteDe(sesion);
  if (lote.asistencias.length) dejarAlSalir(sesion, lote);
}

/** The teacher asks for it: also what the server has refused gets another try. */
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
  corte = new AbortController();
  do {
    otraVez = false;
    const sesion = sesionAbierta();
    if (sesion && sePuedeMarcar()) await guardarUnaVez(sesion);
  } while (otraVez);
}

async function guardarUnaVez(sesion: Sesion): Promise<void> {
  const lote = loteDe(sesion);
  const { asistencias } = lote;
  if (!asistencias.length) return;
  mostrarEstadoGuardadoSilencioso('guardando', 'Guardando...');
  const resultado = await entregar(sesion, lote, corte);
  const rechazo = asistencias.map(({ id_alumnado }) => sesion.rechazos[id_alumnado]).find(Boolean);
  if (rechazo) mostrarEstadoGuardadoSilencioso('error', rechazo.motivo);
  else mostrarEstadoGuardadoSilencioso(resultado === 'Pendiente de conexión' ? 'error' : 'exito', resultado);
}

/** The marks that are to be sent. */
function loteDe({ clase, fecha, rechazos }: Sesion): Lote {
  const asistencias = Object.entries(state.asistenciaModificada)
    .filter(([id, estado]) => rechazos[id]?.estado !== estado)
    .map(([id, estado]) => ({ id_alumnado: id, estado, observaciones: observacionDe(id) }));
  return { id_horario_clase: clase.Id_Horario_Clase, fecha, asistencias };
}

function observacionDe(id: string): string | null {
  const metodo = state.metodosHardware[id];
  if (state.noEnAula[id]) return 'No está en el aula';
  return metodo ? OBSERVACIONES[metodo] : null;
}
