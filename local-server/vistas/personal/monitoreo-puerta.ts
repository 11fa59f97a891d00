import { type Ambito, alumnosDelAmbito } from '../../tienda/ambito';
import { leerAccesos } from '../../tienda/asistencia/jornada';
import type { Tienda } from '../../tienda/tienda';
import { claseCompleta, nombresDeClase } from '../clase';

const ULTIMOS = 50;

/** Lists who has come through the gate today, the last ones first. */
export function vistaApoyo(tienda: Tienda, ambito: Ambito) {
  const leer = leerAccesos(tienda, tienda.reloj.hoy());
  const accesos = alumnosDelAmbito(tienda, ambito)
    .flatMap((alumno) => {
      const acceso = leer(alumno);
      return acceso?.Hora_ingreso ? [{ alumno, ...acceso, cuando: acceso.Hora_salida ?? acceso.Hora_ingreso }] : [];
    })
    .sort((uno, otro) => otro.cuando.localeCompare(uno.cuando));
  return {
    resumen: {
      Total_Accesos_Hoy: accesos.length,
      Alumnos_En_Plantel: accesos.filter(({ Hora_salida }) => !Hora_salida).length,
      Retardos_Puerta: accesos.filter(({ Edo_de_asistencia }) => Edo_de_asistencia === 'RETARDO').length,
    },
    ultimosAccesos: accesos
      .slice(0, ULTIMOS)
      .map(({ alumno, Hora_ingreso, Hora_salida, Edo_de_asistencia, Retrasos }) => ({
        Nombre_Completo: alumno.Nombre_Completo,
        Grupo: claseCompleta(nombresDeClase(tienda, alumno)),
        Hora_Entrada: Hora_ingreso,
        Hora_Salida: Hora_salida,
        Retrasos: Edo_de_asistencia === 'RETARDO' ? Retrasos : 0,
      })),
  };
}
