import { conEspera } from '../controles';
import { botonPorId } from '../elementos';
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';
import { confirmarConPalabra } from './confirmacion';
import { abrirDialogo, type OpcionesDialogo } from './dialogo';

const NO_SE_REGISTRO = 'No fue posible registrar la solicitud en el servidor.';

interface Baja {
  boton: string;
  /** Title of the question that comes first. */
  titulo: string;
  texto: string;
  solicitar: (siSeNiega: string) => Promise<string>;
  registrada: { titulo: string; texto: string };
}

/** Whether nobody answered at all. A server in trouble has answered, though with nothing to read. */
const nadieContesto = (error: unknown) => error instanceof SinRespuesta && !error.estado;

async function enviar({ solicitar, registrada }: Baja): Promise<OpcionesDialogo> {
  try {
    const mensaje = await solicitar(NO_SE_REGISTRO);
    return { icono: 'success', titulo: registrada.titulo, texto: mensaje || registrada.texto };
  } catch (error) {
    if (nadieContesto(error))
      return { icono: 'error', titulo: 'Error de conexión', texto: 'No se pudo comunicar con el servidor.' };
    const texto = error instanceof PeticionRechazada ? error.message : NO_SE_REGISTRO;
    return { icono: 'info', titulo: 'Aviso', texto };
  }
}

/** Lets people ask the school to end their account. Until it does, everything stays as it is. */
export function ofrecerBaja(baja: Baja): void {
  const pedirBaja = botonPorId(baja.boton);
  pedirBaja.addEventListener('click', async () => {
    const { titulo, texto } = baja;
    const seguro = await confirmarConPalabra({
      titulo,
      texto,
      etiqueta: 'Escribe "ELIMINAR" para continuar:',
      siFalta: 'Debes escribir exactamente la palabra ELIMINAR.',
      confirmar: 'Sí, solicitar baja',
    });
    if (seguro) await conEspera(pedirBaja, 'Enviando solicitud...', async () => void abrirDialogo(await enviar(baja)));
  });
}
