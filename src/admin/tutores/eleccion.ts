import { escribir } from '../../runtime/elementos';
import { prepararBuscadorDeAlumnos } from '../comun/buscador-alumno';
import type { Alumno } from '../comun/datos/alumnos';

/** The student whom somebody looks up and chooses in a dialog. Searching again keeps the choice until the next one. */
export function prepararEleccion(id: string, detalle: (alumno: Alumno) => string) {
  let elegido: Alumno | undefined;
  const elegir = (alumno?: Alumno) => {
    elegido = alumno;
    escribir(`${id}-elegido`, alumno ? `✓ ${alumno.nombre} (${alumno.control || alumno.id})` : '');
    vaciarBuscador();
  };
  const vaciarBuscador = prepararBuscadorDeAlumnos({
    caja: `${id}-buscar`,
    hallados: `${id}-hallados`,
    detalle,
    siNoHayNadie: 'No se encontraron alumnos',
    alElegir: elegir,
  });
  return { elegido: () => elegido, elegir };
}
