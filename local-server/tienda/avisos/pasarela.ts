import type { EnvioWhatsApp } from '../../modelo/pasarela';
import { momento } from '../../reloj';
import type { Tienda } from '../tienda';

type Envio = Pick<EnvioWhatsApp, 'Id_Alumnado' | 'numero' | 'tipo'>;

interface Texto extends Envio {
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

/** Tells whether this number has got such a message about the student today. */
export const seEnvioHoy = ({ enviosWhatsApp, reloj }: Tienda, { Id_Alumnado, numero, tipo }: Envio): boolean =>
  enviosWhatsApp.some(
    (uno) =>
      uno.tipo === tipo &&
      uno.numero === numero &&
      uno.Id_Alumnado === Id_Alumnado &&
      uno.fecha.startsWith(reloj.hoy()),
  );
