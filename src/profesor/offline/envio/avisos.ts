import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';

/** What the service refused for good, as its author is told of it. */
export interface Rechazada {
  nombre: string;
  fecha: string | number;
  /** What is lost with it, where it can't be found anywhere else. */
  texto?: string;
  motivo: string;
}

export const avisarSincronizado = (enviadas: number) =>
  mostrarNotificacion('Sincronización completa', 'success', {
    texto: `Se subieron ${enviadas} registro(s) pendientes a la nube institucional.`,
    dura: 3500,
  });
