import { esperar } from '../../runtime/esperar';
import { PeticionRechazada, terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { validarCredencial } from '../comun/datos/paso-plantel';
import { mostrarPaso, mostrarRechazo, mostrarYaAnotado, pedirSesion } from './veredicto';

/** Pause after a reading: the same credential may still be before the reader. */
const RESPIRO_MS = 500;

/** Beginning of the server's refusal where it has this passage already. */
const YA_ESTA = /^Ya registraste/;

let ocupado = false;

function motivoDe(error: unknown): string {
  if (error instanceof PeticionRechazada) return error.message || 'Código QR no reconocido o expirado.';
  console.error('[KIOSCO] Error conectando con el servidor:', error);
  return 'Error de comunicación con el servidor institucional.';
}

/** Has a code checked and shows the verdict. One at a time: what is read meanwhile is dropped. */
export async function atender(codigo: string): Promise<void> {
  if (ocupado) return;
  ocupado = true;
  try {
    mostrarPaso(await validarCredencial(codigo));
  } catch (error) {
    const motivo = motivoDe(error);
    if (terminoLaSesion(error)) pedirSesion();
    else if (YA_ESTA.test(motivo)) mostrarYaAnotado(motivo);
    else mostrarRechazo(motivo);
  } finally {
    setTimeout(() => {
      ocupado = false;
    }, RESPIRO_MS);
  }
}

/** Checks the codes that were read before the page could answer. One that was shown twice counts once. */
export async function atenderTempranos(codigos: string[]): Promise<void> {
  for (const codigo of new Set(codigos)) {
    await atender(codigo);
    await esperar(RESPIRO_MS);
  }
}
