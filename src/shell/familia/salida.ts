import { confirmar } from '../../runtime/avisos/confirmacion';
import { loSinEnviar } from '../sesion/sin-enviar';

/** Asks whoever signs out whether what waits may stay on this device. */
export async function dejaPendientes(cuantos: number, uno: string, varios: string): Promise<boolean> {
  if (!cuantos) return true;
  return confirmar({ ...loSinEnviar(cuantos, uno, varios), confirmar: 'Cerrar sesión' });
}

let saliendo = false;

/** Ends a session once, however often its button is pressed. The button says that this is going on. */
export async function salirUnaVez(salir: () => Promise<void>): Promise<void> {
  if (saliendo) return;
  saliendo = true;
  for (const texto of document.querySelectorAll('.sidebar-logout .sidebar-text'))
    texto.textContent = 'Cerrando sesión...';
  await salir();
}
