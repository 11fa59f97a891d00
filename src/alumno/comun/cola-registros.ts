// Check-ins that the server has not taken yet, those of every student of the device in one list.

import { preferencias } from '../../runtime/plataforma/telefono';
import { esperarAlTelefono } from '../../runtime/sesion/espera';
import { duenoDeLaSesion } from './perfil-guardado';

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
  /** Whose it is, as `duenoDeLaSesion` says. */
  dueno: string;
  bodyData: Registro;
  /** When the code was read, in ISO form. */
  timestampEscaneo: string;
  /** The same as the student reads it: "07:05". */
  horaFormateada: string;
  tipoMovimiento: Movimiento;
}

const CLAVE_COLA = 'tesmor_offline_asistencias';

const esPendiente = (valor: Partial<RegistroPendiente> | null): valor is RegistroPendiente =>
  typeof valor?.id === 'string' && typeof valor.bodyData === 'object';

function leerCola(): RegistroPendiente[] {
  try {
    const cola: unknown = JSON.parse(localStorage.getItem(CLAVE_COLA) ?? '[]');
    return Array.isArray(cola) ? cola.filter(esPendiente) : [];
  } catch (error) {
    console.warn('[Asistencias] La lista de pendientes es ilegible:', error);
    return [];
  }
}

/** What waits of the signed-in student, the oldest first. */
export function getOfflineQueue(): RegistroPendiente[] {
  const dueno = duenoDeLaSesion();
  return leerCola().filter((pendiente) => pendiente.dueno === dueno);
}

let copiando: Promise<unknown> = Promise.resolve();

/** The phone keeps a copy, always of the latest list. */
function copiarAlTelefono(): void {
  const copiar = () => preferencias()?.guardar(CLAVE_COLA, localStorage.getItem(CLAVE_COLA) ?? '[]');
  copiando = copiando
    .then(copiar)
    .catch((error) => console.warn('[Asistencias] El teléfono no guardó la copia de los pendientes:', error));
}

/** Reading and writing are one step: no other tab comes in between. Fails when the browser has no room. */
function cambiarCola(cambio: (cola: RegistroPendiente[]) => RegistroPendiente[]): void {
  localStorage.setItem(CLAVE_COLA, JSON.stringify(cambio(leerCola())));
  copiarAlTelefono();
}

export function crearPendiente(bodyData: Registro, escaneo: Date, horaFormateada: string): RegistroPendiente {
  return {
    id: `OFF_${escaneo.getTime()}_${Math.random().toString(36).slice(2, 7).padEnd(5, '0')}`,
    dueno: duenoDeLaSesion() ?? '',
    bodyData,
    timestampEscaneo: escaneo.toISOString(),
    horaFormateada,
    tipoMovimiento: bodyData.tipoMovimiento,
  };
}

/** Keeps a check-in until the server has it. Fails when it can't be kept, or when nobody knows whose it is. */
export function saveOfflineAttendance(pendiente: RegistroPendiente): void {
  if (!pendiente.dueno) throw new Error('El dispositivo no sabe de quién es la sesión');
  cambiarCola((cola) => [...cola.filter(({ id }) => id !== pendiente.id), pendiente]);
}

export function removeOfflineAttendance(id: string): void {
  if (leerCola().some((pendiente) => pendiente.id === id))
    cambiarCola((cola) => cola.filter((pendiente) => pendiente.id !== id));
}

/** Gives an emptied browser back what the phone remembers. */
export async function recuperarCola(): Promise<void> {
  if (localStorage.getItem(CLAVE_COLA) !== null) return;
  const recuperar = async () => {
    const copia = await preferencias()?.leer(CLAVE_COLA);
    if (copia && localStorage.getItem(CLAVE_COLA) === null) localStorage.setItem(CLAVE_COLA, copia);
  };
  await esperarAlTelefono(
    recuperar().catch((error) => console.warn('[Asistencias] El teléfono no devolvió los pendientes:', error)),
  );
}
