import { aLoSumo } from '../../runtime/a-lo-sumo';
import { portalDeLaPagina } from '../../runtime/portal';
import { cerrarEnElPortal } from '../../runtime/sesion/cierre';
import { CLAVES_AL_SALIR_DEL_MARCO } from '../../runtime/sesion/claves';
import { entradaDelEquipo } from '../../runtime/sesion/entrar-de-nuevo';
import { anunciarSalida, quitarSesion } from '../../runtime/sesion/salida';
import { showConfirmDialog } from './confirmar';
import { loSinEnviar } from './sin-enviar';

/** Time for the device to count what waits. A database that doesn't answer keeps nobody from signing out. */
const ESPERA_DE_LA_CUENTA = 1000;

const formularioDeEntrada = () =>
  entradaDelEquipo(`/index.html?mode=${portalDeLaPagina() === 'tutor' ? 'tutor' : 'personal'}&logout=true`);

export async function salirHacia(entrada: string, claves = CLAVES_AL_SALIR_DEL_MARCO): Promise<void> {
  anunciarSalida();
  await cerrarEnElPortal();
  await quitarSesion(claves);
  location.replace(entrada);
}

/** Words the question. A teacher's roll that still waits on a borrowed device would never reach the school. */
async function preguntaDeSalida(): Promise<string> {
  const esperan = await aLoSumo(ESPERA_DE_LA_CUENTA, window.TesmorOffline?.DB.contarPorEnviar());
  const pregunta = '¿Deseas cerrar sesión?';
  if (!esperan) return pregunta;
  const { titulo, texto } = loSinEnviar(esperan, 'registro', 'registros');
  return `${titulo}. ${texto} ${pregunta}`;
}

let preguntando = false;

/** Asks once, however often the button is pressed while the device counts what waits. */
export async function cerrarSesion(evento: Event): Promise<void> {
  evento.preventDefault();
  if (preguntando) return;
  preguntando = true;
  const seVa = await preguntaDeSalida()
    .then(showConfirmDialog)
    .finally(() => {
      preguntando = false;
    });
  if (!seVa || (await window._tesmorAntesDeSalir?.()) === false) return;
  await (window.TesmorAuthClient?.logout ?? salirHacia)(formularioDeEntrada());
}
