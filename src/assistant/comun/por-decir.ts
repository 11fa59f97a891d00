// Alerts about students at risk that nobody has read yet. They wait on the device until the drawer opens.
import { guardarCopia, leerCopia } from '../../runtime/copias';
import { type Alerta, pedirAlertas } from '../../runtime/datos/alertas-asistente';
import { listaDe, siNo, texto } from '../../runtime/registro';

const CLAVE = 'tesmor_chat_alertas';

export const porDecir = (): Alerta[] =>
  listaDe(leerCopia(CLAVE)?.datos, (guardada) => ({
    critica: siNo(guardada, 'critica'),
    texto: texto(guardada, 'texto'),
  }));

export const guardarPorDecir = (alertas: Alerta[]): void => guardarCopia(CLAVE, alertas);

/** Asks for new alerts, and tells whether any waits. */
export async function hayPorDecir(): Promise<boolean> {
  const alertas = await pedirAlertas();
  if (alertas.length) guardarPorDecir(alertas);
  return porDecir().length > 0;
}
