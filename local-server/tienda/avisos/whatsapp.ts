import type { Mensaje } from '../../bandeja';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';

/** How the school's WhatsApp gateway is set. */
export const pasarelaDe = registrosDeTema('whatsapp', () => ({ Enabled: true }));

/** While the gateway is off, nothing leaves it. */
export function enviarWhatsApp(tienda: Tienda, mensaje: Pick<Mensaje, 'para' | 'asunto' | 'texto'>): void {
  if (pasarelaDe(tienda).Enabled) tienda.bandeja.enviar({ escuela: tienda.escuela.id, medio: 'whatsapp', ...mensaje });
}
