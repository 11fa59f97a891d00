import { esperar } from '../../runtime/esperar';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { validarCredencial } from '../comun/datos/paso-plantel';
import { pedirSesion, showError, showNoted, showSuccess } from './veredicto';

/** Whose credential was just read may still hold it before the reader. */
const RESPIRO_MS = 500;

/** How the server's refusal begins where it has this passage already. */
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
    showSuccess(await validarCredencial(codigo));
  } catch (error) {
    const motivo = motivoDe(error);
    if (error instanceof PeticionRechazada && error.sinSesion) pedirSesion();
    else if (YA_ESTA.test(motivo)) showNoted(motivo);
    else showError(motivo);
  } finally {
    setTimeout(() => {
      ocupado = false;
    }, RESPIRO_MS);
  }
}

/** Who showed a credential before the page could answer may have shown it again, or gone on: each one counts, once. */
export async function atenderTempranos(codigos: string[]): Promise<void> {
  for (const codigo of new Set(codigos)) {
    await atender(codigo);
    await esperar(RESPIRO_MS);
  }
}
