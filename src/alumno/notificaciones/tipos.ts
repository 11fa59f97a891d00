import type { Vista } from '../../runtime/buzon/tarjeta';

const REMITENTES = new Map([
  ['PROFESOR', 'Docente'],
  ['DIRECTIVO', 'Dirección'],
]);

export const VISTA: Vista = {
  tipos: new Map([
    ['CLASE_FALTA', ['cancel', 'bad']],
    ['CLASE_RETARDO', ['schedule', 'warn']],
    ['ASISTENCIA_AULA', ['check_circle', 'ok']],
    ['INCIDENCIA_DISCIPLINARIA', ['warning', 'bad']],
    ['PROFESOR_AVISO_MATERIA', ['school', 'info']],
    ['CALIFICACION_PUBLICADA', ['star', 'info']],
    ['DIRECTIVO_JUSTIFICANTE_ESTADO', ['assignment_turned_in', 'ok']],
    ['DIRECTIVO_CITA_ORIENTACION', ['headset_mic', 'warn']],
    ['DIRECTIVO_CIRCULAR', ['campaign', 'info']],
    ['DIRECTIVO_CONVOCATORIA_BECAS', ['school', 'info']],
    ['DIRECTIVO_ENTREGA_BOLETAS', ['description', 'info']],
    ['PAGO_REGISTRADO', ['receipt_long', 'ok']],
    ['SERVICIO_SOCIAL_480_HORAS', ['military_tech', 'ok']],
    ['SERVICIO_SOCIAL_LIBERACION', ['workspace_premium', 'ok']],
    ['SERVICIO_SOCIAL_REPORTE_PENDIENTE', ['hourglass_top', 'warn']],
    ['SERVICIO_SOCIAL_REPORTE_VENCIDO', ['warning', 'bad']],
    ['SERVICIO_SOCIAL_AVISO', ['notifications', 'warn']],
    ['EWS_APOYO_ESTUDIANTIL', ['shield_person', 'warn']],
    ['EWS_RECONOCIMIENTO_ESFUERZO', ['award_star', 'ok']],
    ['EWS_INTERVENCION', ['assignment', 'info']],
    ['EWS_INTERVENCION_RESUELTA', ['check_circle', 'ok']],
  ]),
  origen: ({ rol }) => REMITENTES.get(rol) ?? 'Sistema',
  destino: () => 'Acceder al módulo',
};
