import { esperar } from '../../runtime/esperar';
import { PeticionRechazada, terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { recordarEscuela } from '../../runtime/sesion/institucion';
import { validarCredencial } from '../comun/datos/paso-plantel';
import { dejarDePreguntar } from './salir-del-kiosco';
import { mostrarPaso, mostrarRechazo, mostrarYaAnotado, pedirSesion } from './veredicto';

/** Shortest time for which a verdict stands. The same credential may still be before the reader. */
const RESPIRO_MS = 500;

/** Beginning of the server's refusal where it has this passage already. */
const YA_ESTA = /^Ya registraste/;

/** Codes whose verdict is awaited, or was shown just now. */
const enAtencion = new Set<string>();
let turno = Promise.resolve();
const esOtraEscuela = recordarEscuela();

function motivoDe(error: unknown): string {
  if (error instanceof PeticionRechazada) return error.message || 'Código QR no reconocido o expirado.';
  console.error('[KIOSCO] Error conectando con el servidor:', error);
  return 'Error de comunicación con el servidor institucional.';
}

/** Has a code checked. Gives what shows the verdict. */
async function juzgar(codigo: string): Promise<() => void> {
  if (esOtraEscuela()) return pedirSesion; // some student there has the same number
  try {
    const paso = await validarCredencial(codigo);
    return () => mostrarPaso(paso);
  } catch (error) {
    const motivo = motivoDe(error);
    if (terminoLaSesion(error)) return pedirSesion;
    return () => (YA_ESTA.test(motivo) ? mostrarYaAnotado(motivo) : mostrarRechazo(motivo));
  }
}

/** Has a code checked at once, also while others wait, and shows the verdict when it is its turn. */
export async function atender(codigo: string): Promise<void> {
  if (enAtencion.has(codigo)) return;
  enAtencion.add(codigo);
  dejarDePreguntar();
  const veredicto = juzgar(codigo);
  const mostrado = turno.then(async () => (await veredicto)());
  const respirar = () => {
    setTimeout(() => enAtencion.delete(codigo), RESPIRO_MS);
    return esperar(RESPIRO_MS);
  };
  turno = mostrado.then(respirar, respirar);
  await mostrado;
}
