import { CHAT_DE_WHATSAPP } from './ajustes';
import { leerTelefono } from './formato/telefono';

/** Gives the address of a chat. The school keeps numbers without the country's 52. */
export const direccionDeWhatsApp = (telefono: string): string => `${CHAT_DE_WHATSAPP}52${leerTelefono(telefono)}`;
