import type { Intervencion } from '../../modelo/riesgo';
import type { Alumno } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { avisarFamilia, avisarPersonal } from '../avisos/avisos';
import type { Tienda } from '../tienda';

const ACTIVAS: Intervencion['Estado'][] = ['ABIERTA', 'EN_SEGUIMIENTO'];

export const esActiva = ({ Estado }: Intervencion) => ACTIVAS.includes(Estado);

/** Lists a student's interventions, the newest first. */
export const intervencionesDe = (tienda: Tienda, { Id_Alumnado }: Alumno) =>
  tienda.intervenciones.filter((una) => una.Id_Alumnado === Id_Alumnado);

export const tieneIntervencionActiva = (tienda: Tienda, alumno: Alumno) =>
  intervencionesDe(tienda, alumno).some(esActiva);

type Accion = Pick<Intervencion, 'Tipo_Intervencion' | 'Motivo_Intervencion' | 'Descripcion_Accion' | 'proximaFecha'>;

function abrirIntervencion(tienda: Tienda, { Id_Alumnado }: Alumno, accion: Accion): Intervencion {
  const intervencion: Intervencion = {
    Id: tienda.nuevoId(),
    Id_Alumnado,
    Estado: 'ABIERTA',
    Fecha_Registro: momento(tienda.reloj.ahora()),
    seguimientos: [],
    Resultado_Final: null,
    observacionesCierre: null,
    ...accion,
  };
  tienda.intervenciones.unshift(intervencion);
  return intervencion;
}

export function intervenir(tienda: Tienda, alumno: Alumno, accion: Accion): void {
  abrirIntervencion(tienda, alumno, accion);
  avisarFamilia(tienda, alumno.Id_Alumnado, {
    Tipo: 'EWS_INTERVENCION',
    Titulo: 'Plan de apoyo escolar',
    Mensaje: `El plantel inició un plan de apoyo para ${alumno.Nombre_Completo}. Orientación te dará los detalles.`,
    Origen_Rol: 'DIRECTIVO',
  });
}

/**
 * Files a student's request for help among his interventions, and tells the staff. A phone sends again what it got no
 * answer to: that counts once.
 */
export function pedirApoyo(tienda: Tienda, alumno: Alumno, motivo: string): void {
  if (intervencionesDe(tienda, alumno).some((una) => esActiva(una) && una.Motivo_Intervencion === motivo)) return;
  abrirIntervencion(tienda, alumno, {
    Tipo_Intervencion: 'APOYO_ACADEMICO',
    Motivo_Intervencion: motivo,
    Descripcion_Accion: null,
    proximaFecha: null,
  });
  avisarPersonal(tienda, alumno, {
    Tipo: 'EWS_INTERVENCION',
    Titulo: 'Un alumno solicita apoyo',
    Mensaje: `${alumno.Nombre_Completo}: ${motivo}`,
    Prioridad: 'high',
    Origen_Rol: 'ALUMNO',
  });
}

export function seguirIntervencion(
  tienda: Tienda,
  intervencion: Intervencion,
  { proximaFecha, ...seguimiento }: { descripcion: string; avance: string } & Pick<Intervencion, 'proximaFecha'>,
): void {
  intervencion.seguimientos.push({ fecha: momento(tienda.reloj.ahora()), ...seguimiento });
  Object.assign(intervencion, { Estado: 'EN_SEGUIMIENTO', proximaFecha });
}

/** State of an intervention by what has become of the student. */
export const ESTADO_DE_RESULTADO: Record<string, Intervencion['Estado']> = {
  RETENIDO: 'RESUELTA',
  DESERTO: 'ABANDONADA',
  TRANSFERIDO: 'CERRADA_SIN_EXITO',
  CANCELADA: 'CERRADA_SIN_EXITO',
};
