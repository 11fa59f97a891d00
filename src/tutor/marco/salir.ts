import { CLAVES_AL_SALIR_TUTOR } from '../../runtime/sesion/claves';
import { dejaPendientes, salirUnaVez } from '../../shell/familia/salida';
import { salirHacia } from '../../shell/sesion/salir';
import { colaDeCartas } from '../comun/datos/mensajes';

const FORMULARIO_DE_ENTRADA = '/index.html?mode=tutor&logout=true';

export async function cerrarSesionDelTutor(): Promise<void> {
  if (!(await dejaPendientes(colaDeCartas.propias().length, 'mensaje', 'mensajes'))) return;
  await salirUnaVez(() =>
    window.TesmorAuthClient
      ? window.TesmorAuthClient.logout(FORMULARIO_DE_ENTRADA)
      : salirHacia(FORMULARIO_DE_ENTRADA, CLAVES_AL_SALIR_TUTOR),
  );
}
