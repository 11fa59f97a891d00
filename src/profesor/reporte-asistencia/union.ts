import { agrupar } from '../../runtime/agrupar';
import { redondear } from '../../runtime/formato/redondear';
import type { AlumnoDelReporte, Cuentas, DatosDelReporte } from '../comun/datos/reportes';

function sumar(todas: readonly Cuentas[]): Cuentas {
  const total = (cuenta: keyof Cuentas) => todas.reduce((suma, una) => suma + una[cuenta], 0);
  return {
    presentes: total('presentes'),
    ausentes: total('ausentes'),
    retardos: total('retardos'),
    justificados: total('justificados'),
  };
}

function unirAlumno(suyos: [AlumnoDelReporte, ...AlumnoDelReporte[]]): AlumnoDelReporte {
  const cuentas = sumar(suyos);
  const clases = cuentas.presentes + cuentas.ausentes + cuentas.retardos + cuentas.justificados;
  const asistidas = cuentas.presentes + cuentas.justificados;
  return { ...suyos[0], ...cuentas, porcentaje: clases ? redondear((100 * asistidas) / clases) : 0 };
}

type DiaDelReporte = DatosDelReporte['dias'][number];

/** Gives a day's attendance as the mean of its hours. */
function unirDia([dia, ...otros]: [DiaDelReporte, ...DiaDelReporte[]]): DiaDelReporte {
  const conocidos = [dia, ...otros].flatMap(({ porcentaje }) => porcentaje ?? []);
  const suma = conocidos.reduce((hasta, uno) => hasta + uno, 0);
  return { fecha: dia.fecha, porcentaje: conocidos.length ? redondear(suma / conocidos.length) : undefined };
}

/** Makes one report of those of a class's hours. */
export function unirReportes(reportes: readonly DatosDelReporte[]): DatosDelReporte {
  const [unico, otro] = reportes;
  if (unico && !otro) return unico;
  const dias = reportes.flatMap((reporte) => reporte.dias);
  const alumnos = reportes.flatMap((reporte) => reporte.alumnos);
  return {
    totales: sumar(reportes.map(({ totales }) => totales)),
    dias: agrupar(dias, ({ fecha }) => fecha)
      .map(([, suyos]) => unirDia(suyos))
      .sort((una, otra) => una.fecha.localeCompare(otra.fecha)),
    alumnos: agrupar(alumnos, ({ id }) => id).map(([, suyos]) => unirAlumno(suyos)),
  };
}
