import { formatearHoraDelDia } from '../../runtime/formato/fecha';
import { type Registro as Crudo, registroDe, texto } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import {
  crearPendiente,
  guardarPendiente,
  quitarPendiente,
  type Registro,
  type RegistroPendiente,
  registrar,
} from '../comun/datos/asistencias';
import { tomarElDerecho } from '../comun/telefono-propio';

const SIN_AUTORIZAR = 'DISPOSITIVO_NO_AUTORIZADO';

/** Reads off a projected code where it registers: `ENTRADA_CLASE` means the class. The server judges all the rest. */
export function contextoDe(texto: string): string {
  try {
    const { p } = JSON.parse(atob(texto)) as { p?: unknown };
    const [movimiento, lugar = movimiento] = typeof p === 'string' ? p.split('_') : [];
    return lugar || 'PLANTEL';
  } catch (error) {
    console.warn('[Escáner] El código no dice dónde registra:', error);
    return 'PLANTEL';
  }
}

export async function idDelDispositivo(): Promise<string | null> {
  const guardia = window.TesmorDeviceAttendanceGuard;
  return guardia ? guardia.getDeviceId().catch(() => leerLocal(CLAVE.dispositivo)) : null;
}

function mensajeDeExito(mensaje: string, estadoHorario: string, { webauthnVerificado, latitud }: Registro): string {
  return [
    mensaje || 'Asistencia registrada',
    estadoHorario && ` (${estadoHorario.replace('_', ' ')})`,
    webauthnVerificado && ' — Identidad verificada',
    latitud !== undefined && ' — Ubicación registrada',
  ]
    .filter(Boolean)
    .join('');
}

export type Desenlace =
  | { tipo: 'registrada' | 'guardada' | 'rechazada'; mensaje: string }
  /** The right to check in belongs to another phone. */
  | { tipo: 'otro dispositivo'; respuesta: Crudo }
  /** Neither the school nor the phone has it. */
  | { tipo: 'perdida' };

/** Sends a check-in. Fails when no readable answer comes. */
async function llevar(registro: Registro): Promise<Desenlace> {
  const { aceptada, estado, mensaje, datos } = await registrar(registro);
  void tomarElDerecho();
  if (aceptada) {
    const puntualidad = texto(registroDe(datos.data), 'estadoHorario');
    return { tipo: 'registrada', mensaje: mensajeDeExito(mensaje, puntualidad, registro) };
  }
  if (estado === 403 || [datos.error, datos.codigo].includes(SIN_AUTORIZAR))
    return { tipo: 'otro dispositivo', respuesta: datos };
  return { tipo: 'rechazada', mensaje: mensaje || 'No se pudo procesar la asistencia.' };
}

/** Stores a check-in on the phone, and says "saved" only if it is. */
function guardar(pendiente: RegistroPendiente, quedo: string): Desenlace {
  const { horaFormateada, tipoMovimiento } = pendiente;
  try {
    guardarPendiente(pendiente);
  } catch (error) {
    console.error('[Escáner] La asistencia no cupo en el teléfono:', error);
    return { tipo: 'perdida' };
  }
  const mensaje = `⚡ Asistencia guardada sin conexión (${horaFormateada}). Tu registro de ${tipoMovimiento} quedó ${quedo}`;
  return { tipo: 'guardada', mensaje };
}

/** Sends a check-in to the school, or keeps it on the phone until that is possible. */
export async function entregar(registro: Registro, escaneo: number): Promise<Desenlace> {
  const pendiente = crearPendiente(registro, escaneo, formatearHoraDelDia(escaneo));
  if (!navigator.onLine)
    return guardar(
      pendiente,
      'autenticado en tu teléfono y se enviará automáticamente en cuanto te conectes a internet o Wi-Fi escolar.',
    );
  const sinRespuesta = () =>
    guardar(pendiente, 'guardado en tu teléfono y se enviará a la escuela en cuanto se restablezca la conexión.');
  // A student who leaves now would never learn that the check-in got lost. Phones end hidden pages without notice.
  const alOcultarse = () => document.hidden && sinRespuesta();
  addEventListener('pagehide', sinRespuesta);
  document.addEventListener('visibilitychange', alOcultarse);
  try {
    const desenlace = await llevar(registro);
    quitarPendiente(pendiente.id);
    return desenlace;
  } catch {
    return sinRespuesta();
  } finally {
    removeEventListener('pagehide', sinRespuesta);
    document.removeEventListener('visibilitychange', alOcultarse);
  }
}
