export type Dia = 'Lunes' | 'Martes' | 'Miércoles' | 'Jueves' | 'Viernes' | 'Sábado';

export type EstadoPeriodo = 'PLANIFICADO' | 'ACTIVO' | 'EN_CAPTURA' | 'CERRADO';

export type NivelRiesgo = 'SIN_RIESGO' | 'BAJO' | 'MEDIO' | 'ALTO' | 'CRITICO';

/** State of a charge as stored; an overdue one is shown as "VENCIDO". */
export type EstadoCargo = 'PENDIENTE' | 'PARCIAL' | 'PAGADO' | 'CANCELADO';
