// A student's check-ins: what the school has of today, and what still waits on the phone.
import { Cola, type Espera } from '../../../runtime/pendientes/cola';
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { type Registro as Crudo, esRegistro, siNo, texto } from '../../../runtime/registro';
import { duenoDeLaSesion } from './perfil';

export type Movimiento = 'ENTRADA' | 'SALIDA';

/** What the server gets of a check-in. */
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

export interface RegistroPendiente {
  id: string;
  bodyData: Registro;
  /** When the code was read, in ISO form. */
  timestampEscaneo: string;
  /** The same as the student reads it: "07:05". */
  horaFormateada: string;
  tipoMovimiento: Movimiento;
}

const RAIZ = '/api/asistencia-movil';
const CHECK_IN = `${RAIZ}/check-in-web`;

/** Brings a check-in to the school, whose answer comes whole: a refusal is read by the guard of the student's phone too. */
export const registrar = (registro: Registro) =>
  intentar(CHECK_IN, { cuerpo: registro, leer: (respuesta) => respuesta });

export interface EstadoHoy {
  tieneEntrada: boolean;
  horaIngreso: string;
  tieneSalida: boolean;
  horaSalida: string;
}

const leerEstadoHoy = (respuesta: Crudo): EstadoHoy => ({
  tieneEntrada: siNo(respuesta, 'tieneEntrada'),
  horaIngreso: texto(respuesta, 'horaIngreso'),
  tieneSalida: siNo(respuesta, 'tieneSalida'),
  horaSalida: texto(respuesta, 'horaSalida'),
});

/** What the school has of today. */
export const pedirEstadoHoy = () => pedir(`${RAIZ}/estado-hoy`, { leer: leerEstadoHoy });

const esPendiente = (valor: object): valor is RegistroPendiente =>
  'id' in valor && 'bodyData' in valor && typeof valor.id === 'string' && esRegistro(valor.bodyData);

/** Those of every student of the device, in one list. */
export const colaDeRegistros = new Cola<RegistroPendiente>({
  nombre: 'asistencias',
  clave: () => 'tesmor_offline_asistencias',
  dueno: duenoDeLaSesion,
  leer: (guardada) => (esPendiente(guardada) ? guardada : undefined),
  peticion: ({ bodyData, timestampEscaneo }) => ({
    direccion: CHECK_IN,
    cuerpo: { ...bodyData, timestampEscaneo, esSincronizacionOffline: true },
  }),
  yaEstaba: /Ya registraste|duplicad/,
  // The phone isn't the student's authorised one.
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

export const getOfflineQueue = (): Espera<RegistroPendiente>[] => colaDeRegistros.propias();

export const crearPendiente = (bodyData: Registro, escaneo: Date, horaFormateada: string): RegistroPendiente => ({
  id: `OFF_${escaneo.getTime()}_${Math.random().toString(36).slice(2, 7).padEnd(5, '0')}`,
  bodyData,
  timestampEscaneo: escaneo.toISOString(),
  horaFormateada,
  tipoMovimiento: bodyData.tipoMovimiento,
});

export const saveOfflineAttendance = (pendiente: RegistroPendiente): void => void colaDeRegistros.agregar(pendiente);

export function removeOfflineAttendance(id: string): void {
  const dueno = duenoDeLaSesion();
  if (dueno) colaDeRegistros.quitar({ id, dueno });
}
