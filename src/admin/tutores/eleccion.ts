import { campoPorId, escribir, porId } from '../../runtime/elementos';
import { mostrarMotivo } from '../../runtime/formulario/motivo';
import { prepararBuscadorDeAlumnos, SIN_ELEGIR } from '../comun/buscador-alumno';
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
  const caja = campoPorId(`${id}-buscar`);
  const poner = (alumno?: Alumno) => {
    elegido = alumno;
    caja.setCustomValidity(caja.value.trim() ? SIN_ELEGIR : '');
    escribir(`${id}-elegido`, alumno ? `✓ ${alumno.nombre} (${alumno.control || alumno.id})` : '');
  };
  const elegir = (alumno?: Alumno) => {
    buscador.vaciar();
    poner(alumno);
  };
  const buscador = prepararBuscadorDeAlumnos({
    caja: caja.id,
    hallados: `${id}-hallados`,
    detalle,
    siNoHayNadie: 'No se encontraron alumnos',
    alElegir: elegir,
    seguir: () => porId(sigue, HTMLElement).focus(),
    alOlvidar: poner,
  });
  return {
    elegido: () => elegido,
    elegir,
    terminar: buscador.terminar,
    /** Says at the box that nobody was chosen. */
    reclamar() {
      mostrarMotivo(caja, SIN_ELEGIR);
      caja.focus();
    },
  };
}
