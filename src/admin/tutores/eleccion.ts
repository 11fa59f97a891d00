import { escribir, porId } from '../../runtime/elementos';
import { prepararBuscadorDeAlumnos } from '../comun/buscador-alumno';
import type { Alumno } from '../comun/datos/alumnos';

interface Eleccion {
  /** Beginning of the ids of its box, its list and its line. */
  id: string;
  detalle: (alumno: Alumno) => string;
  /** Id of the field that comes after the choice. */
  sigue: string;
}

/** Prepares the search for a student in a dialog, and keeps who was chosen. */
export function prepararEleccion({ id, detalle, sigue }: Eleccion) {
  let elegido: Alumno | undefined;
  const poner = (alumno?: Alumno) => {
    elegido = alumno;
    escribir(`${id}-elegido`, alumno ? `✓ ${alumno.nombre} (${alumno.control || alumno.id})` : '');
  };
  const elegir = (alumno?: Alumno) => {
    poner(alumno);
    vaciarBuscador();
  };
  const vaciarBuscador = prepararBuscadorDeAlumnos({
    caja: `${id}-buscar`,
    hallados: `${id}-hallados`,
    detalle,
    siNoHayNadie: 'No se encontraron alumnos',
    alElegir(alumno) {
      elegir(alumno);
      porId(sigue, HTMLElement).focus();
    },
    alOlvidar: poner,
  });
  return { elegido: () => elegido, elegir };
}
