import { intentar } from '../../../runtime/peticiones/pedir';

interface Contenido {
  tipo?: string;
  titulo: string;
  mensaje: string;
  prioridad?: 'normal' | 'medium' | 'high' | 'critical';
  enviarWhatsApp?: boolean;
  /** Where the notice leads. */
  url?: string;
}

interface AvisoAPersona extends Contenido {
  rolDestino: 'PROFESOR' | 'TUTOR' | 'ALUMNO';
  /** A teacher's id, or a student's control number, also for his guardians. */
  idDestino: string;
}

interface AvisoADepartamento extends Contenido {
  /** The role of its staff. */
  rolDestino: `${number}`;
}

export type AvisoCircular = AvisoAPersona | AvisoADepartamento;

/** Sends a notice to people's inboxes and, when asked to, by WhatsApp. Servers take an empty recipient for everybody. */
export async function despacharAviso(aviso: AvisoCircular) {
  if ('idDestino' in aviso && !aviso.idDestino.trim()) throw new Error('No se sabe a quién enviar este aviso.');
  return intentar('/api/caja-notificaciones/despachar-alerta', { cuerpo: aviso });
}
