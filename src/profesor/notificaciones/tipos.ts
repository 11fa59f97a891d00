import { esIcono, type Icono } from '../../estilos/iconos';

const TONOS = {
  info: 'bg-action-soft text-action-ink',
  warn: 'bg-warn-soft text-warn-ink',
  bad: 'bg-bad-soft text-bad-ink',
  ok: 'bg-ok-soft text-ok-ink',
  mute: 'bg-pause-soft text-pause-ink',
};

type Aspecto = [icono: Icono, tono: keyof typeof TONOS];

const TIPOS = new Map<string, Aspecto>([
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

/** Names that icons had in earlier fonts, and servers still send. */
const ANTES = new Map<string, Icono>([
  ['access_time', 'schedule'],
  ['report_problem', 'warning'],
  ['question_answer', 'forum'],
  ['done', 'check'],
]);

/** How an alert of this type looks. It may bring an icon of its own. */
export function aspectoDe(tipo: string, propio: string): { dibujo: Icono; clases: string } {
  const [suyo, tono]: Aspecto = TIPOS.get(tipo) ?? ['notifications', 'mute'];
  const nombre = ANTES.get(propio) ?? propio;
  return { dibujo: esIcono(nombre) ? nombre : suyo, clases: TONOS[tono] };
}
