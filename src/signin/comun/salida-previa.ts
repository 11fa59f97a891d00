import { isNativeHost } from '../../runtime/direcciones/anfitrion';
import { ahoraEnElServidor } from '../../runtime/formato/en-la-escuela';
import { olvidarSalida } from '../../runtime/sesion/cambio';
import { cerrarEnServidor } from '../../runtime/sesion/cierre';
import { CLAVE, type Clave } from '../../runtime/sesion/claves';
import { expirarGalletas, galletasCon } from '../../runtime/sesion/galletas';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { leerToken } from '../../runtime/sesion/profesor-actual';
import { purgarSesion } from '../../runtime/sesion/purga';

/** Takes the sign-out off the address: back and reload open it again, when somebody may have signed in. */
export function quitarDeLaDireccion(): void {
  const direccion = new URL(location.href);
  direccion.searchParams.delete('logout');
  direccion.searchParams.delete('reauth');
  history.replaceState(history.state, '', direccion);
}

/**
 * Makes sure that the server knows of the sign-out. In an app its cookie is out of the page's reach: who left without a
 * network would be back at the next start.
 */
const loSabeElServidor = async (): Promise<boolean> =>
  !isNativeHost() || cerrarEnServidor({ 'X-Device-Id': leerLocal(CLAVE.dispositivo) });

/** A session that has run out lets nobody in. But the gate's kiosk, in another tab, may go on by its cookies for days. */
const yaVencio = (token: string): boolean => Number(leerToken(token)?.exp) * 1000 <= ahoraEnElServidor();

/** Removes what a sign-out left behind. What can't be removed now is tried again at the next start. */
export async function terminarSalida(delNavegador: readonly Clave[], delTelefono: readonly Clave[]): Promise<void> {
  guardarLocal(CLAVE.salidaExplicita, String(Date.now()));
  const vigentes = delNavegador.map(leerLocal).filter((valor) => valor && !yaVencio(valor));
  expirarGalletas(galletasCon(new Set(vigentes)));
  const purga = purgarSesion(delNavegador, delTelefono);
  quitarDeLaDireccion();
  const hecho = await Promise.all([purga, loSabeElServidor()]);
  if (hecho.every(Boolean)) olvidarSalida();
}
