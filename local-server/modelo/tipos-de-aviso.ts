// What follows from a notice's type: the words on a locked phone, the page where families read more, and the switch
// with which guardians turn its messages off.

type Interruptor = 'notifEntrada' | 'notifSalida' | 'notifRetardo' | 'notifFalta' | 'notifClases';

interface Regla {
  /**
   * Gates, rolls and books tell it by themselves, so a locked phone shows its words. All else was written by somebody,
   * and mostly about somebody.
   */
  esHecho?: true;
  /** Without a page it opens the inbox. */
  alumno?: `/alumnos/${string}`;
  tutor?: `/tutor/${string}`;
  /** Without a switch guardians always hear of it. */
  interruptor?: Interruptor;
}

const REGLAS = {
  // The school day
  ENTRADA: { esHecho: true, tutor: '/tutor/dashboard.html', interruptor: 'notifEntrada' },
  SALIDA: { esHecho: true, tutor: '/tutor/dashboard.html', interruptor: 'notifSalida' },
  RETARDO: { esHecho: true, tutor: '/tutor/dashboard.html', interruptor: 'notifRetardo' },
  AVISO_NO_ENTRADA_PLANTEL: { esHecho: true, tutor: '/tutor/mensajes.html', interruptor: 'notifFalta' },
  ALERTA_TOLERANCIA_NO_LLEGADA: { esHecho: true },

  // Classes
  ASISTENCIA_AULA: {
    esHecho: true,
    alumno: '/alumnos/dashboard.html',
    tutor: '/tutor/dashboard.html',
    interruptor: 'notifClases',
  },
  CLASE_FALTA: {
    esHecho: true,
    alumno: '/alumnos/justificaciones.html',
    tutor: '/tutor/clases.html',
    interruptor: 'notifClases',
  },
  CLASE_RETARDO: {
    esHecho: true,
    alumno: '/alumnos/dashboard.html',
    tutor: '/tutor/clases.html',
    interruptor: 'notifClases',
  },
  CLASE_TAREA: { esHecho: true },
  CLASE_CERRADA_AUTO: { esHecho: true },
  ALUMNOS_EN_AULA: { esHecho: true },
  INASISTENCIA_CONSECUTIVA: { esHecho: true },
  DISCREPANCIA_AULA: { esHecho: true },
  DOCENTE_RETARDO: { esHecho: true },
  DOCENTE_HORARIO: { esHecho: true },
  DOCENTE_PASE_PENDIENTE: { esHecho: true },
  DIRECTIVO_RECORDATORIO_PASE: { esHecho: true },
  SISTEMA_HORARIO_INCOMPLETO: {},

  // Justifications
  JUSTIFICANTE_ALUMNO: {},
  JUSTIFICACION_RESUELTA: {},
  DIRECTIVO_JUSTIFICANTE_ESTADO: { alumno: '/alumnos/justificaciones.html' },
  DIRECTIVO_JUSTIFICANTE_AVALADO: {},

  // Grades and money
  CALIFICACION_PUBLICADA: { esHecho: true, alumno: '/alumnos/dashboard.html' },
  DIRECTIVO_CIERRE_CALIFICACIONES: {},
  PAGO_REGISTRADO: { esHecho: true, tutor: '/tutor/estado-cuenta.html' },
  COBRANZA_AVISO_PAGO: { esHecho: true, tutor: '/tutor/estado-cuenta.html' },
  COBRANZA_PAGO_RECIBIDO: { esHecho: true },
  COBRANZA_CORTE_CAJA: { esHecho: true },
  FINANZAS_RECORDATORIO_PAGO: { tutor: '/tutor/estado-cuenta.html' },

  // What is written about a student
  INCIDENCIA_DISCIPLINARIA: { alumno: '/alumnos/incidencias.html' },
  EWS_INTERVENCION: { alumno: '/alumnos/ews-soporte.html' },
  EWS_ALERTA_RIESGO: { alumno: '/alumnos/ews-soporte.html' },
  SUGERENCIA_DOCENTE: {},

  // Letters and circulars
  PROFESOR_MENSAJE: {},
  TUTOR_MENSAJE: {},
  TUTOR_SOLICITUD_CITA: {},
  DIRECTIVO_AVISO: {},
  DIRECTIVO_CIRCULAR: {},
  DIRECTIVO_CITA_ORIENTACION: {},
  SOLICITUD_REPORTE: {},

  // The school's records
  ALUMNO_HUERFANO: {},
  ALUMNO_PROPUESTA: {},
  GRUPO_TUTORADO: {},
  SERVICIO_SOCIAL_NUEVO_REGISTRO: { esHecho: true },
  SERVICIO_SOCIAL_480_HORAS: { esHecho: true },
  SOLICITUD_BAJA_CUENTA: {},
} satisfies Record<string, Regla>;

export type TipoDeAviso = keyof typeof REGLAS;

export const reglaDe = (tipo: TipoDeAviso): Regla => REGLAS[tipo];

export const esTipoDeAviso = (texto: string): texto is TipoDeAviso => Object.hasOwn(REGLAS, texto);
