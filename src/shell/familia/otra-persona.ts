import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { irseA } from '../sesion/al-volver';

/**
 * Families share phones. A page that is still open when somebody else signs in, in another tab, would go on under the first
 * one's name with the other one's session: it gives way.
 */
export function cederLaPagina(entrada: string, quien: () => string | undefined): void {
  const alAbrir = leerLocal(CLAVE.cambioDePersona);
  let persona = quien();
  const revisar = () => {
    const presente = quien();
    if (leerLocal(CLAVE.cambioDePersona) === alAbrir) persona = presente;
    if (!persona || presente === persona) return;
    persona = undefined; // once
    irseA(entrada);
  };
  addEventListener('storage', revisar);
  document.addEventListener('visibilitychange', revisar);
}
