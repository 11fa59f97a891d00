import { confirmar } from '../../runtime/avisos/confirmacion';
import { contar } from '../../runtime/formato/texto';

/** Asks whoever signs out whether what waits may stay on this device: it is sent only while its author is signed in. */
export async function dejaPendientes(cuantos: number, uno: string, varios: string): Promise<boolean> {
  if (!cuantos) return true;
  return confirmar({
    titulo: `Tienes ${contar(cuantos, uno, varios)} sin enviar`,
    texto: 'Lo que falta por enviar se queda en este dispositivo hasta que vuelvas a iniciar sesión aquí.',
    confirmar: 'Cerrar sesión',
  });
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
