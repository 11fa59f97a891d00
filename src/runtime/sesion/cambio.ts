import { preferencias } from '../plataforma/telefono';
import { CLAVE, CLAVES_DE_PERSONA, type Clave } from './claves';
import { sesionCompartida } from './compartida';
import { esperarAlTelefono } from './espera';
import { expirarGalletas, GALLETA_DE_ASISTENCIA, galletasCon } from './galletas';
import { borrarLocal, guardarLocal, leerLocal } from './local';
import { empezarSalida } from './salida';

export type ClavesNuevas = Partial<Record<Clave, string>>;

async function enElTelefono(nuevas: ClavesNuevas, quitadas: readonly Clave[]): Promise<void> {
  const telefono = preferencias();
  if (!telefono) return;
  const cambios = [
    ...quitadas.map(async (clave) => telefono.borrar(clave)),
    ...Object.entries(nuevas).map(async ([clave, valor]) => telefono.guardar(clave, valor)),
  ];
  for (const { status } of await Promise.allSettled(cambios))
    if (status === 'rejected') console.warn('[AUTH] El teléfono no guardó toda la sesión');
}

/**
 * Puts the session of whoever signs in where the one before was, in the browser and in the phone: nothing that tells
 * of an earlier person stays. The page should leave afterwards, since nothing renews a session on it any more.
 */
export async function cambiarDePersona(nuevas: ClavesNuevas): Promise<void> {
  await esperarAlTelefono(sesionCompartida().purga);
  empezarSalida();
  const anteriores = new Set(CLAVES_DE_PERSONA.map(leerLocal).filter(Boolean));
  const quitadas = CLAVES_DE_PERSONA.filter((clave) => nuevas[clave] === undefined);
  quitadas.forEach(borrarLocal);
  for (const [clave, valor] of Object.entries(nuevas)) guardarLocal(clave as Clave, valor);
  // The server has already set the new person's.
  expirarGalletas([...galletasCon(anteriores), GALLETA_DE_ASISTENCIA]);
  await esperarAlTelefono(enElTelefono(nuevas, quitadas));
}

/** Forgets that somebody signed out, so that pages may resume a session again. */
export function olvidarSalida(): void {
  borrarLocal(CLAVE.salidaExplicita);
  try {
    sessionStorage.removeItem(CLAVE.salidaExplicita);
  } catch (error) {
    console.warn('[AUTH] No se pudo leer la pestaña:', error);
  }
}
