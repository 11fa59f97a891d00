import { confirmar } from '../../runtime/avisos/confirmacion';
import { contar } from '../../runtime/formato/texto';
import { CLAVES_AL_SALIR_TUTOR } from '../../runtime/sesion/claves';
import { salirUnaVez } from '../../shell/familia/salida';
import { salirHacia } from '../../shell/sesion/salir';
import { colaDeCartas } from '../comun/datos/mensajes';

const FORMULARIO_DE_ENTRADA = '/index.html?mode=tutor&logout=true';

/** Letters that wait go only while their author is signed in. */
async function dejaCartas(): Promise<boolean> {
  const cuantas = colaDeCartas.propias().length;
  if (!cuantas) return true;
  return confirmar({
    titulo: `Tienes ${contar(cuantas, 'mensaje', 'mensajes')} sin enviar`,
    texto: 'Lo que falta por enviar se queda en este dispositivo hasta que vuelvas a iniciar sesión aquí.',
    confirmar: 'Cerrar sesión',
  });
}

/** Ends the guardian's session on the server and on this device. */
export async function cerrarSesionDelTutor(): Promise<void> {
  if (!(await dejaCartas())) return;
  await salirUnaVez(() =>
    window.TesmorAuthClient
      ? window.TesmorAuthClient.logout(FORMULARIO_DE_ENTRADA)
      : salirHacia(FORMULARIO_DE_ENTRADA, CLAVES_AL_SALIR_TUTOR),
  );
}
