import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';

/** Shows a notice longer than other screens do: it is read after a long wait. */
export const avisar = (mensaje: string, tipo: TipoNotificacion, texto?: string): void =>
  mostrarNotificacion(mensaje, tipo, { texto, dura: 3500 });
