import { olvidarSalida } from '../../runtime/sesion/cambio';
import { CLAVE, type Clave } from '../../runtime/sesion/claves';
import { expirarGalletas, galletasCon } from '../../runtime/sesion/galletas';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { purgarSesion } from '../../runtime/sesion/purga';

/** Takes the sign-out off the address: back and reload open it again, when somebody may have signed in. */
export function quitarDeLaDireccion(): void {
  const direccion = new URL(location.href);
  direccion.searchParams.delete('logout');
  direccion.searchParams.delete('reauth');
  history.replaceState(history.state, '', direccion);
}

/** Removes what a sign-out left behind. What can't be removed now is tried again at the next start. */
export async function terminarSalida(delNavegador: readonly Clave[], delTelefono: readonly Clave[]): Promise<void> {
  guardarLocal(CLAVE.salidaExplicita, String(Date.now()));
  expirarGalletas(galletasCon(new Set(delNavegador.map(leerLocal).filter(Boolean))));
  const purga = purgarSesion(delNavegador, delTelefono);
  quitarDeLaDireccion();
  if (await purga) olvidarSalida();
}
