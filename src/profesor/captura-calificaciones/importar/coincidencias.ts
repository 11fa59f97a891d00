// Finds the student of each row of a document. When in doubt a row is nobody's: a missing grade is soon typed by hand, but
// a wrong student's grade is only found by a guardian.
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { RegistroExtraido } from '../../comun/datos/calificaciones/documento';

export interface Coincidencia {
  alumno: AlumnoCalificado;
  registro: RegistroExtraido;
}

type Regla = (alumno: AlumnoCalificado, registro: RegistroExtraido) => boolean;

const iguales = (uno: string, otro: string) => uno !== '' && uno.toLowerCase() === otro.toLowerCase();

const contiene = (uno: string, otro: string) => ` ${uno} `.toLowerCase().includes(` ${otro} `.toLowerCase());

const mismoControl: Regla = ({ control }, { nroControl }) => iguales(control, nroControl);

const mismoNombre: Regla = (alumno, { nombre }) => iguales(alumno.nombre, nombre);

/** Compares whole words: "Ana García" is Ana García López, but "Ana" is not Mariana. */
const parteDelNombre: Regla = ({ nombre: completo }, { nombre }) =>
  completo !== '' && nombre !== '' && (contiene(completo, nombre) || contiene(nombre, completo));

/**
 * Gives the students for whom the document has a row, in the order of the class. The surest rule goes first, over all
 * rows. A row that fits several students is nobody's, and each row serves once.
 */
export function buscarCoincidencias(alumnos: AlumnoCalificado[], registros: RegistroExtraido[]): Coincidencia[] {
  const suyos = new Map<AlumnoCalificado, RegistroExtraido>();
  let libres = registros;
  for (const regla of [mismoControl, mismoNombre, parteDelNombre]) {
    const posibles = libres.map((registro) => ({ registro, de: alumnos.filter((uno) => regla(uno, registro)) }));
    const esDudoso = (alumno: AlumnoCalificado) =>
      regla === parteDelNombre && posibles.filter(({ de }) => de.includes(alumno)).length > 1;
    for (const { registro, de } of posibles) {
      const [alumno, ...otros] = de;
      if (alumno && !otros.length && !suyos.has(alumno) && !esDudoso(alumno)) suyos.set(alumno, registro);
    }
    libres = posibles.filter(({ de }) => !de.length).map(({ registro }) => registro);
  }
  return alumnos.flatMap((alumno) => {
    const registro = suyos.get(alumno);
    return registro ? { alumno, registro } : [];
  });
}
