import { confirmarConPalabra } from '../../runtime/avisos/confirmacion';
import { abrirDialogo, type OpcionesDialogo } from '../../runtime/avisos/dialogo';
import { conEspera } from '../../runtime/controles';
import { boton } from '../../runtime/elementos';
import { PeticionRechazada, SinRespuesta } from '../../runtime/peticiones/contestacion';
import { solicitarBaja } from '../comun/datos/cuenta';

const NO_SE_REGISTRO = 'No fue posible registrar la solicitud en el servidor.';

const preguntar = () =>
  confirmarConPalabra({
    titulo: '¿Solicitar baja de cuenta docente?',
    texto:
      'Esta solicitud notificará a la Dirección y Administración Escolar para desasignar grupos y revocar accesos institucionales.',
    etiqueta: 'Escribe "ELIMINAR" para continuar:',
    siFalta: 'Debes escribir exactamente la palabra ELIMINAR.',
    confirmar: 'Sí, solicitar baja',
  });

/** A server in trouble has answered too, though with nothing to read. */
const nadieContesto = (error: unknown) => error instanceof SinRespuesta && !error.estado;

async function solicitar(): Promise<OpcionesDialogo> {
  try {
    const mensaje = await solicitarBaja(NO_SE_REGISTRO);
    return {
      icono: 'success',
      titulo: 'Solicitud enviada',
      texto: mensaje || 'Tu solicitud de revocación y baja de credenciales fue turnada al área administrativa escolar.',
    };
  } catch (error) {
    if (nadieContesto(error))
      return { icono: 'error', titulo: 'Error de conexión', texto: 'No se pudo comunicar con el servidor.' };
    const texto = error instanceof PeticionRechazada ? error.message : NO_SE_REGISTRO;
    return { icono: 'info', titulo: 'Aviso', texto };
  }
}

/** Teachers ask the school to end their account. Until it does, everything stays as it is. */
export function setupBajaProfesorFlow(): void {
  const pedirBaja = boton('btn-solicitar-baja-profesor');
  pedirBaja.addEventListener('click', async () => {
    if (!(await preguntar())) return;
    await conEspera(pedirBaja, 'Enviando solicitud...', async () => void abrirDialogo(await solicitar()));
  });
}
