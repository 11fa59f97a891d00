// Offers the teacher's students by name in the form, and tells whose control number was typed: few know them by heart.
import { mostrar, porId } from '../../runtime/elementos';
import {
  type AlumnoDelGrupo,
  leerAlumnoDelGrupo,
  leerGrupos,
  pedirAlumnosDelGrupo,
  pedirGrupos,
} from '../comun/datos/grupos';

const numeroDe = ({ control, id }: AlumnoDelGrupo) => control || id;

let propios = new Map<string, AlumnoDelGrupo>();

/** Loads the students and offers them. Without an answer the number can still be typed. */
export async function ofrecerAlumnos(): Promise<void> {
  if (propios.size) return;
  try {
    const grupos = leerGrupos(await pedirGrupos());
    const listas = await Promise.all(grupos.map(pedirAlumnosDelGrupo));
    propios = new Map(
      listas
        .flat()
        .map(leerAlumnoDelGrupo)
        .map((alumno) => [numeroDe(alumno), alumno]),
    );
  } catch (error) {
    console.warn('[Bitácora] Sin lista de alumnos:', error);
  }
  porId('alumnos-propios').replaceChildren(...[...propios].map(([numero, { nombre }]) => new Option(nombre, numero)));
  mostrar(propios.size > 0, 'registro-alumno-ayuda');
}

export const nombreDelAlumno = (numero: string): string => propios.get(numero.trim())?.nombre ?? '';
