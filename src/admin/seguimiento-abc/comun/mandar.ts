import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { botonPorId, porId } from '../../../runtime/elementos';
import { enviarEnReposo } from '../../../runtime/formulario/reposo';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

interface Envio<Resultado> {
  /** Text of the button meanwhile. */
  mientras: string;
  enviar: () => Promise<Resultado>;
  siNadieContesta?: string;
}

/**
 * Sends a form, once at a time, and gives the result. There is none where it failed, which is said, or where it is
 * being sent already.
 */
export async function mandar<Resultado>(
  formulario: string,
  idBoton: string,
  { mientras, enviar, siNadieContesta = 'Error de conexión.' }: Envio<Resultado>,
): Promise<Resultado | undefined> {
  let resultado: Resultado | undefined;
  let fallo = '';
  await enviarEnReposo(porId(formulario), botonPorId(idBoton), mientras, async () => {
    try {
      resultado = await enviar();
    } catch (error) {
      console.warn(`[Seguimiento ABC] #${idBoton}:`, error);
      fallo = error instanceof PeticionRechazada ? `Error: ${error.message}` : siNadieContesta;
    }
  });
  if (fallo) await abrirDialogo({ icono: 'error', titulo: fallo });
  return resultado;
}
