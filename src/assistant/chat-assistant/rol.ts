// The role in which people speak to the assistant: the page tells it, or outside of the portals their account.
import { pedirRol } from '../../runtime/datos/asistente';
import { portalDeLaPagina } from '../../runtime/portal';

let rolActual = portalDeLaPagina() ?? 'admin';

export const rol = () => rolActual;

export async function averiguarRol(): Promise<void> {
  if (portalDeLaPagina()) return;
  try {
    rolActual = await pedirRol();
  } catch (error) {
    console.debug('[Tesmor Chat] No se supo quién pregunta:', error);
  }
}
