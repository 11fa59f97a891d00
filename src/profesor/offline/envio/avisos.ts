import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';

/** A capture that the school did not take, in the words for its author. */
export interface Rechazada {
  nombre: string;
  fecha: string | number;
  /** What was written, where it would be lost with the capture. */
  texto?: string;
  motivo: string;
}

export const avisarSincronizado = (enviadas: number) =>
  mostrarNotificacion('Sincronización completa', 'success', {
    texto: `Se subieron ${enviadas} registro(s) pendientes a la nube institucional.`,
    dura: 3500,
  });
