import type { Vista } from '../../runtime/buzon/tarjeta';
import { ETIQUETAS, origenDe } from './origen';

const TIPOS: Vista['tipos'] = new Map([
  ['ALUMNOS_EN_AULA', ['hail', 'info']],
  ['PASE_PENDIENTE', ['pending_actions', 'warn']],
  ['CLASE_PROXIMA', ['schedule', 'info']],
  ['CLASE_CERRADA_AUTO', ['lock_clock', 'mute']],
  ['INASISTENCIA_CONSECUTIVA', ['warning', 'warn']],
  ['CLASE_FALTA', ['cancel', 'bad']],
  ['CLASE_RETARDO', ['schedule', 'warn']],
  ['ASISTENCIA_AULA', ['how_to_reg', 'ok']],
  ['DOCENTE_RETARDO', ['alarm', 'warn']],
  ['INCIDENCIA_DISCIPLINARIA', ['warning', 'bad']],
  ['TUTOR_MENSAJE', ['forum', 'info']],
  ['TUTORADOS_ALERTA', ['groups', 'info']],
  ['JUSTIFICANTE_ALUMNO', ['assignment_turned_in', 'ok']],
  ['DIRECTIVO_JUSTIFICANTE_AVALADO', ['verified', 'ok']],
  ['DIRECTIVO_CIRCULAR', ['campaign', 'info']],
  ['DIRECTIVO_ACADEMIAS_DOCENTES', ['meeting_room', 'info']],
  ['DIRECTIVO_CIERRE_CALIFICACIONES', ['event_busy', 'bad']],
  ['DIRECTIVO_RECORDATORIO_PASE', ['notification_important', 'warn']],
  ['EWS_ALERTA_DOCENTE', ['visibility', 'info']],
  ['EWS_INTERVENCION', ['support_agent', 'bad']],
  ['EWS_INTERVENCION_DOCENTE', ['how_to_reg', 'info']],
]);

export const VISTA: Vista = {
  tipos: TIPOS,
  origen: ({ rol, tipo }) => ETIQUETAS[origenDe(rol, tipo)],
  destino: ({ url }) => (/pase-lista|pantalla-qr/.test(url) ? 'Iniciar clase / Pase de lista' : 'Acceder al módulo'),
};
