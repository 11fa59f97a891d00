import type { Alumno } from '../modelo/tipos';
import { dia, hora } from '../reloj';
import { pasoPorPuerta } from '../tienda/asistencia/accesos';
import { accesoDe } from '../tienda/asistencia/asistencia';
import { anotarHecho } from '../tienda/asistencia/hechos';
import type { Tienda } from '../tienda/tienda';

const HACE_MINUTOS = [2, 4];

/** Sends some students home early just now: at most hours nobody else has left yet. */
export function sembrarSalidas(tienda: Tienda) {
  const hoy = tienda.diaDeSiembra;
  const deMuestra = new Set(tienda.cuentas.flatMap(({ muestra, persona }) => (muestra ? [persona] : [])));
  const estabaDentro = (alumno: Alumno, cuando: Date) => {
    const { Hora_ingreso, Hora_salida } = accesoDe(tienda, alumno, hoy) ?? {};
    return Hora_ingreso && !Hora_salida && dia(cuando) === hoy && Hora_ingreso < hora(cuando);
  };
  const candidatos = [...tienda.alumnos.values()].filter((alumno) => !deMuestra.has(alumno)).reverse();
  for (const minutos of HACE_MINUTOS) {
    const momento = new Date(tienda.siembra.getTime() - minutos * 60_000);
    const alumno = candidatos.find((uno) => estabaDentro(uno, momento));
    if (!alumno) return;
    anotarHecho(tienda, alumno, pasoPorPuerta(tienda, alumno, { movimiento: 'SALIDA', metodo: 'HUELLA', momento }));
  }
}
