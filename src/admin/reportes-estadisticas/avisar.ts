import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';

/** This screen's notices stay a little longer than others: they are read after a long wait. */
export const avisar = (mensaje: string, tipo: TipoNotificacion, texto?: string): void =>
  mostrarNotificacion(mensaje, tipo, { texto, dura: 3500 });
