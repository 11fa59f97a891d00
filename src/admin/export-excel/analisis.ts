import type { Worksheet } from 'exceljs';
import type { Registro } from '../../runtime/registro';
import { arial, insertarBanda, insertarTitulo, linea, relleno, TESMOR_COLORS } from './celdas';
import { decimal, entero } from './valores';

const { primary, secondary, accent } = TESMOR_COLORS;

interface Cifras {
  asistencia: number;
  /** Average minutes late. */
  retraso: number;
  faltas: number;
}

function describirAsistencia({ asistencia }: Cifras) {
  if (asistencia >= 95) return '[OK] Excelente nivel de asistencia (>=95%)';
  if (asistencia >= 85) return '[OK] Buen nivel de asistencia (85-94%)';
  if (asistencia >= 70) return '[!] Nivel de asistencia regular (70-84%)';
  return '[X] Nivel de asistencia bajo (<70%)';
}

function describirPuntualidad({ retraso }: Cifras) {
  if (retraso <= 2) return '[OK] Puntualidad excelente (<=2 min promedio)';
  if (retraso <= 5) return '[OK] Puntualidad buena (2-5 min promedio)';
  if (retraso <= 10) return '[!] Puntualidad regular (5-10 min promedio)';
  return '[X] Problemas de puntualidad (>10 min promedio)';
}

function crearAnalisisPatrones(hoja: Worksheet, fila: number, cifras: Cifras) {
  insertarBanda(hoja, fila, 'Patrones identificados', { font: arial(12, secondary) });
  insertarBanda(hoja, fila + 1, describirAsistencia(cifras), {}, 20);
  insertarBanda(hoja, fila + 2, describirPuntualidad(cifras), {}, 20);
  return fila + 4;
}

function recomendar({ asistencia, retraso, faltas }: Cifras): string[] {
  const recomendaciones = [
    asistencia < 85 && 'Implementar programa de seguimiento para mejorar asistencia.',
    asistencia < 85 && 'Establecer comunicación con tutores para casos de inasistencia recurrente.',
    retraso > 5 && 'Revisar horarios y considerar ajustes en la hora de entrada.',
    faltas > 5 && 'Implementar sistema de justificación digital para ausencias.',
    asistencia >= 90 && 'Mantener las estrategias actuales, excelente desempeño en asistencia.',
  ].filter((recomendacion) => recomendacion !== false);
  return recomendaciones.length
    ? recomendaciones
    : ['El desempeño de asistencia es satisfactorio. Continuar con el monitoreo regular.'];
}

function crearRecomendaciones(hoja: Worksheet, fila: number, cifras: Cifras) {
  insertarBanda(hoja, fila, 'Recomendaciones', { font: arial(12, accent) });
  const lineas = recomendar(cifras);
  for (const [lugar, texto] of lineas.entries())
    insertarBanda(
      hoja,
      fila + 1 + lugar,
      texto,
      {
        fill: relleno('FFFFF8DC'),
        border: { left: linea('medium', accent) },
        alignment: { vertical: 'middle', wrapText: true },
      },
      30,
    );
  return fila + lineas.length + 3;
}

export function insertarAnalisisDetallado(hoja: Worksheet, fila: number, estadisticas: Registro) {
  insertarTitulo(hoja, fila, 'ANALISIS DETALLADO Y RECOMENDACIONES', primary);
  const cifras = {
    asistencia: decimal(estadisticas.PorcentajeAsistencia),
    retraso: decimal(estadisticas.PromedioRetrasos),
    faltas: entero(estadisticas.Faltas),
  };
  return crearRecomendaciones(hoja, crearAnalisisPatrones(hoja, fila + 2, cifras), cifras);
}
