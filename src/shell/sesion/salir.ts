import { pedir } from '../../runtime/peticiones/pedir';
import { portalDeLaPagina } from '../../runtime/portal';
import { CLAVES_AL_SALIR_DEL_MARCO } from '../../runtime/sesion/claves';
import { anunciarSalida, quitarSesion } from '../../runtime/sesion/salida';
import { showConfirmDialog } from './confirmar';

const formularioDeEntrada = () =>
  `/index.html?mode=${portalDeLaPagina() === 'tutor' ? 'tutor' : 'personal'}&logout=true`;

/** Ends the session and leaves the page. The server gets 5 s to hear of it: without a network people still sign out. */
export async function salirHacia(entrada: string): Promise<void> {
  anunciarSalida();
  try {
    await pedir('/api/logout', { metodo: 'POST', plazo: 5000 });
  } catch (error) {
    console.error('Error al cerrar sesión:', error);
  }
  await quitarSesion(CLAVES_AL_SALIR_DEL_MARCO);
  location.replace(entrada);
}

export async function handleLogout(evento: Event): Promise<void> {
  evento.preventDefault();
  if (!(await showConfirmDialog('¿Deseas cerrar sesión?'))) return;
  if ((await window._tesmorAntesDeSalir?.()) === false) return;
  await (window.TesmorAuthClient?.logout ?? salirHacia)(formularioDeEntrada());
}
