/** Mark of a student in a class. No value means not marked yet, shown as "SIN MARCAR". */
export type EstadoAsistencia = 'PRESENTE' | 'AUSENTE' | 'RETARDO' | 'JUSTIFICADO' | 'EN_PAUSA';

/** Way in which a phone marked a student in class. */
export type MetodoCaptura = 'BLE_PROXIMITY' | 'NFC_CONTACT';

/** Permission that a projected code gives a student. */
export type PuntoAcceso = 'ENTRADA_PLANTEL' | 'SALIDA_PLANTEL' | 'ENTRADA_CLASE' | 'SALIDA_CLASE';

type MotivoBloqueo = 'ANTICIPADO' | 'EXPIRADO' | 'FECHA_DISTINTA' | 'CERRADA' | 'CERRADA_AUTO';

/** Whether a class takes marks now (`estado_activacion`). Times are `HH:MM` or longer. */
export interface EstadoActivacion {
  clase_activa: boolean;
  puede_activar: boolean;
  /** The class's regular time is over: activating needs a confirmation. */
  es_extemporaneo: boolean;
  /** The class's time has begun, and nobody has activated it. */
  es_en_curso: boolean;
  motivo_bloqueo?: MotivoBloqueo;
  clase_cerrada: boolean;
  es_cierre_automatico: boolean;
  hora_activacion?: string;
  fecha_activacion?: string;
  hora_inicio: string;
  hora_fin: string;
  ventana_inicio: string;
  ventana_fin: string;
  mensaje_estado?: string;
  id_clase?: string | number;
  /** Opened on the device, without the server. */
  es_offline?: boolean;
}

/** A student's pass out of the room, to the bathroom or elsewhere, kept on the device until the return is recorded. */
export type SalidaTemporal = Readonly<{
  /** Epoch milliseconds. */
  inicioEpoch: number;
  duracionSegundos: number;
  /** Mark to give back on return. */
  estadoPrevio: EstadoAsistencia;
  motivo: string;
  alertado80?: boolean;
  alertado100?: boolean;
  /** The school knows that he is out, or has a later mark of his. */
  avisado?: boolean;
  /** The last mark that this device has given him since he went out. */
  ultimaMarca?: EstadoAsistencia;
  idAlu?: string;
  idHorario?: string;
  nombre?: string;
}>;
