// A student's check-ins: what the school has of today, and what still waits on the phone.
import { Cola, type Espera } from '../../../runtime/pendientes/cola';
import { conHora } from '../../../runtime/peticiones/con-hora';
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { type Registro as Crudo, esRegistro, siNo, texto } from '../../../runtime/registro';
import { duenoDeLaSesion } from './perfil';

export type Movimiento = 'ENTRADA' | 'SALIDA';

export interface Registro {
  qrData: string;
  tipoMovimiento: Movimiento;
  contexto: string;
  webauthnVerificado: boolean;
  webauthnCredentialId: string | null;
  deviceId: string | null;
  latitud?: number;
  longitud?: number;
  precisionGPS?: number;
}

const RAIZ = '/api/asistencia-movil';
const CHECK_IN = `${RAIZ}/check-in-web`;

/** Sends a check-in. Gives the whole answer, since the device guard reads refusals too. */
export const registrar = (registro: Registro) =>
  intentar(CHECK_IN, { cuerpo: registro, leer: (respuesta) => respuesta });

const leerEstadoHoy = (respuesta: Crudo) => ({
  /** In the class whose roll is open, else at the school's gate. */
  tieneEntrada: siNo(respuesta, 'tieneEntrada'),
  horaIngreso: texto(respuesta, 'horaIngreso'),
  tieneEntradaPlantel: siNo(respuesta, 'tieneEntradaPlantel'),
  tieneSalida: siNo(respuesta, 'tieneSalida'),
  horaSalida: texto(respuesta, 'horaSalida'),
});

export type EstadoHoy = ReturnType<typeof leerEstadoHoy>;

export const pedirEstadoHoy = () => pedir(`${RAIZ}/estado-hoy`, { leer: leerEstadoHoy });

const esPendiente = (valor: object): valor is RegistroPendiente =>
  'id' in valor && 'bodyData' in valor && typeof valor.id === 'string' && esRegistro(valor.bodyData);

/** The outbox of check-ins, of all students of the device in one list. */
export const colaDeRegistros = new Cola<RegistroPendiente>({
  nombre: 'asistencias',
  clave: () => 'tesmor_offline_asistencias',
  dueno: duenoDeLaSesion,
  leer: (guardada) => (esPendiente(guardada) ? guardada : undefined),
  peticion: ({ bodyData, timestampEscaneo }) => ({
    direccion: CHECK_IN,
    cuerpo: conHora({ ...bodyData, timestampEscaneo, esSincronizacionOffline: true }),
  }),
  yaEstaba: /Ya registraste|duplicad/,
  // The school refuses this phone: the student checks in with another one.
  rechaza: (estado) => estado === 403,
  siSeNiega: 'No se pudo procesar la asistencia.',
  insiste: true,
  enElTelefono: true,
  explicar: ({ tipoMovimiento, horaFormateada }, motivo) => ({
    icono: 'warning',
    titulo: `Tu ${tipoMovimiento.toLowerCase()} de las ${horaFormateada} no fue aceptada`,
    texto: motivo,
  }),
});

export const registrosEnEspera = (): Espera<RegistroPendiente>[] => colaDeRegistros.propias();

export const crearPendiente = (bodyData: Registro, escaneo: number, horaFormateada: string) => ({
  id: `OFF_${escaneo}_${Math.random().toString(36).slice(2, 7).padEnd(5, '0')}`,
  bodyData,
  /** Time at which the code was read, in ISO form. */
  timestampEscaneo: new Date(escaneo).toISOString(),
  /** The time as the student reads it: "07:05". */
  horaFormateada,
  tipoMovimiento: bodyData.tipoMovimiento,
});

export type RegistroPendiente = ReturnType<typeof crearPendiente>;

export const guardarPendiente = (pendiente: RegistroPendiente): void => void colaDeRegistros.agregar(pendiente);

export function quitarPendiente(id: string): void {
  const dueno = duenoDeLaSesion();
  if (dueno) colaDeRegistros.quitar({ id, dueno });
}
