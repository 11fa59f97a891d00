import { abrirDialogo, type OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import { remedio, salidaAparte } from '../../../runtime/avisos/fallo';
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
  let fallo: OpcionesDialogo | undefined;
  await enviarEnReposo(porId(formulario), botonPorId(idBoton), mientras, async () => {
    try {
      resultado = await enviar();
    } catch (error) {
      console.warn(`[Seguimiento ABC] #${idBoton}:`, error);
      fallo = {
        icono: 'error',
        titulo: error instanceof PeticionRechazada ? `Error: ${error.message}` : siNadieContesta,
        contenido: remedio(undefined, salidaAparte(error)),
      };
    }
  });
  if (fallo) await abrirDialogo(fallo);
  return resultado;
}
