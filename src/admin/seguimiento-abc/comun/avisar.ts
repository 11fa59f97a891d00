import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

/** Says why something was not done: in the server's words, or that nobody answered. */
export async function avisarFallo(error: unknown, siNadieContesta = 'Error de conexión.'): Promise<void> {
  console.warn('[Seguimiento ABC]', error);
  const titulo = error instanceof PeticionRechazada ? `Error: ${error.message}` : siNadieContesta;
  await abrirDialogo({ icono: 'error', titulo });
}
