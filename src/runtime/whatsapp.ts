import { CHAT_DE_WHATSAPP } from './ajustes';
import { esDeOtroPais, leerTelefono } from './formato/telefono';

/** Gives the address of a chat. The school keeps Mexican numbers without the country's 52. */
export function direccionDeWhatsApp(telefono: string): string {
  const leido = leerTelefono(telefono);
  return CHAT_DE_WHATSAPP + (esDeOtroPais(leido) ? leido.slice(1) : `52${leido}`);
}
