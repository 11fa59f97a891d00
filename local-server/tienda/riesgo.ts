import type { Alumno } from '../modelo/tipos';
import { sumarDias } from '../reloj';
import { accesoDe } from './asistencia';
import { boletaDe } from './calificaciones';
import { PUNTOS } from './seguimiento';
import type { Tienda } from './tienda';

type NivelRiesgo = 'SIN_RIESGO' | 'BAJO' | 'MEDIO' | 'ALTO' | 'CRITICO';

const NIVELES: [number, NivelRiesgo][] = [
  [0.7, 'CRITICO'],
  [0.45, 'ALTO'],
  [0.3, 'MEDIO'],
  [0.12, 'BAJO'],
];

const DIAS = 30;

/** How likely a student is to drop out, from 0 to 1, as his attendance, his grades and the behaviour log tell. */
export function riesgoDe(tienda: Tienda, alumno: Alumno): { score: number; nivel: NivelRiesgo } {
  const hoy = tienda.reloj.hoy();
  let dias = 0;
  let faltas = 0;
  for (let antes = 1; antes <= DIAS; antes++) {
    const acceso = accesoDe(tienda, alumno, sumarDias(hoy, -antes));
    if (!acceso) continue;
    dias++;
    if (acceso.Edo_de_asistencia === 'FALTA') faltas++;
  }
  const boleta = boletaDe(tienda, alumno);
  const promedio = boleta.reduce((suma, { calificacion }) => suma + calificacion, 0) / (boleta.length || 1);
  const porFaltas = dias ? Math.min(1, faltas / dias / 0.12) : 0;
  const porNotas = boleta.length ? Math.min(1, Math.max(0, (8 - promedio) / 2.2)) : 0;
  const porConducta = tienda.bitacora
    .filter(({ Id_Alumnado }) => Id_Alumnado === alumno.Id_Alumnado)
    .reduce((suma, { Severidad }) => suma + PUNTOS[Severidad] / 100, 0);
  const score = Math.min(1, Math.round((porFaltas * 0.5 + porNotas * 0.5 + porConducta) * 100) / 100);
  return { score, nivel: NIVELES.find(([desde]) => score >= desde)?.[1] ?? 'SIN_RIESGO' };
}
