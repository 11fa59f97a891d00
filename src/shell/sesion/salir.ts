import { portalDeLaPagina } from '../../runtime/portal';
import { cerrarEnElPortal } from '../../runtime/sesion/cierre';
import { CLAVES_AL_SALIR_DEL_MARCO } from '../../runtime/sesion/claves';
import { entradaDelEquipo } from '../../runtime/sesion/entrar-de-nuevo';
import { anunciarSalida, quitarSesion } from '../../runtime/sesion/salida';
import { showConfirmDialog } from './confirmar';

const formularioDeEntrada = () =>
  entradaDelEquipo(`/index.html?mode=${portalDeLaPagina() === 'tutor' ? 'tutor' : 'personal'}&logout=true`);

/** Ends the session and leaves the page. */
export async function salirHacia(entrada: string, claves = CLAVES_AL_SALIR_DEL_MARCO): Promise<void> {
  anunciarSalida();
  await cerrarEnElPortal();
  await quitarSesion(claves);
  location.replace(entrada);
}

export async function cerrarSesion(evento: Event): Promise<void> {
  evento.preventDefault();
  if (!(await showConfirmDialog('¿Deseas cerrar sesión?'))) return;
  if ((await window._tesmorAntesDeSalir?.()) === false) return;
  await (window.TesmorAuthClient?.logout ?? salirHacia)(formularioDeEntrada());
}
