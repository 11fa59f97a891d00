import type { Alumno } from '../clase/alumno';

/** A text as it is compared in a search: case, accents and outer blanks do not count. */
export const normalizarTextoBusqueda = (texto = ''): string =>
  texto
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .trim();

/** Everything by which a student can be found. */
export function textoDeBusqueda(alumno: Alumno, numero: string | number): string {
  const { Nombre_Completo, Nombre, Apellido_Paterno, Apellido_Materno, Matricula, Curp, Id_Alumnado } = alumno;
  const partes = [Nombre_Completo, Nombre, Apellido_Paterno, Apellido_Materno, Matricula, Curp, Id_Alumnado];
  return normalizarTextoBusqueda([...partes, `#${numero}`, numero].join(' '));
}
