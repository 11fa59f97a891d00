// The early warning about the signed-in student, as the school computes it.
import { pedir } from '../../../runtime/peticiones/pedir';
import { numero, type Registro, siNo, texto } from '../../../runtime/registro';

export type NivelDeRiesgo = 'urgente' | 'preventivo' | 'optimo';

/** Figures that the school doesn't know are missing: they are neither good nor bad. */
export interface Riesgo {
  nivel?: NivelDeRiesgo;
  /** The school has nothing at all against the student. */
  estaLimpio: boolean;
  /** Percent of the school days. */
  asistencia?: number;
  /** From 0 to 10. */
  promedio?: number;
  reprobadas?: number;
  /** Mexican pesos. */
  deuda?: number;
  alertas: Record<'asistencia' | 'academica' | 'financiera' | 'intervencion', boolean>;
}

const NIVELES: Record<string, NivelDeRiesgo | undefined> = {
  '': undefined,
  SIN_DATOS: undefined,
  MEDIO: 'preventivo',
  ALTO: 'urgente',
  CRITICO: 'urgente',
};

const codigoDe = (crudo: Registro) => texto(crudo, 'nivelRiesgo').toUpperCase();

function leerNivel(crudo: Registro): NivelDeRiesgo | undefined {
  const codigo = codigoDe(crudo);
  return codigo in NIVELES ? NIVELES[codigo] : 'optimo';
}

const leerRiesgo = (crudo: Registro): Riesgo => ({
  nivel: leerNivel(crudo),
  estaLimpio: codigoDe(crudo) === 'SIN_RIESGO',
  asistencia: numero(crudo, 'pctAsistenciaPlantel'),
  promedio: numero(crudo, 'promedioGeneral'),
  reprobadas: numero(crudo, 'materiasReprobadas'),
  deuda: numero(crudo, 'montoDeuda'),
  alertas: {
    asistencia: siNo(crudo, 'alertaAsistenciaPlantel'),
    academica: siNo(crudo, 'alertaAcademica'),
    financiera: siNo(crudo, 'alertaFinanciera'),
    intervencion: siNo(crudo, 'tieneIntervencionActiva'),
  },
});

export const pedirRiesgo = (): Promise<Riesgo> => pedir('/api/asistencia-movil/ews-status', { leer: leerRiesgo });
