import type { EnvioWhatsApp } from '../../modelo/pasarela';
import { momento } from '../../reloj';
import type { Tienda } from '../tienda';

interface Texto extends Pick<EnvioWhatsApp, 'Id_Alumnado' | 'numero' | 'tipo'> {
  titulo: string;
  texto: string;
}

export const seEnviaWhatsApp = ({ pasarela }: Tienda): boolean => Boolean(pasarela?.Enabled && pasarela.ApiKey);

/** Sends a WhatsApp message, unless sending is paused. */
export function enviarWhatsApp(tienda: Tienda, { titulo, texto, ...envio }: Texto): void {
  if (!seEnviaWhatsApp(tienda)) return;
  const { escuela, bandeja, reloj, enviosWhatsApp } = tienda;
  bandeja.enviar({ escuela: escuela.id, medio: 'whatsapp', para: envio.numero, asunto: titulo, texto });
  enviosWhatsApp.unshift({ fecha: momento(reloj.ahora()), ...envio, estado: 'DELIVERED' });
}

/** Tells whether this number got such a message about the student on that day. */
export const seEnvio = (
  { enviosWhatsApp }: Tienda,
  { Id_Alumnado, numero, tipo, fecha }: Omit<EnvioWhatsApp, 'estado'>,
): boolean =>
  enviosWhatsApp.some(
    (uno) =>
      uno.tipo === tipo && uno.numero === numero && uno.Id_Alumnado === Id_Alumnado && uno.fecha.startsWith(fecha),
  );
