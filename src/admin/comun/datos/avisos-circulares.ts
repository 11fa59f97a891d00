import { intentar } from '../../../runtime/peticiones/pedir';

export interface AvisoCircular {
  /** `PROFESOR`, `TUTOR`, `ALUMNO`, or the role of a department. */
  rolDestino: string;
  /** A teacher's id, or a student's control number, also for his guardians. Without it all of them hear it. */
  idDestino?: string;
  tipo?: string;
  titulo: string;
  mensaje: string;
  prioridad?: 'normal' | 'medium' | 'high' | 'critical';
  enviarWhatsApp?: boolean;
  /** Where the notice leads. */
  url?: string;
}

/** Sends a notice to people's inboxes and, when asked to, by WhatsApp. */
export const despacharAviso = (aviso: AvisoCircular) =>
  intentar('/api/caja-notificaciones/despachar-alerta', { cuerpo: aviso });
