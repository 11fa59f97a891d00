// Finds the student of each row of a document. When in doubt a row is nobody's: a missing grade is soon typed by hand, but
// a wrong student's grade is only found by a guardian.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { sonLasMismasPalabras } from '../../../runtime/formato/palabras';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { RegistroExtraido } from '../../comun/datos/calificaciones/documento';

export interface Coincidencia {
  alumno: AlumnoCalificado;
  registro: RegistroExtraido;
}

/** Gives the students whom a row may name. */
type Regla = (alumnos: AlumnoCalificado[], registro: RegistroExtraido) => AlumnoCalificado[];

const iguales = (uno: string, otro: string) => uno !== '' && uno.toLowerCase() === otro.toLowerCase();

/** Leaves of a name its words, without accents, capitals and signs. */
const enPalabras = (nombre: string): string => (normalizarTextoBusqueda(nombre).match(/[a-z\d]+/g) ?? []).join(' ');

/** Compares whole words: "Ana García" is Ana García López, but "Ana" is not Mariana. */
function contiene(uno: string, otro: string): boolean {
  const buscadas = enPalabras(otro);
  return buscadas !== '' && ` ${enPalabras(uno)} `.includes(` ${buscadas} `);
}

const mismoControl: Regla = (alumnos, { nroControl }) => alumnos.filter(({ control }) => iguales(control, nroControl));

/** Teachers write surnames first, or capitals without accents. Who is written just so comes before who has the same words. */
const mismoNombre: Regla = (alumnos, { nombre }) => {
  const buscado = enPalabras(nombre);
  const posibles = alumnos.filter((alumno) => buscado && sonLasMismasPalabras(enPalabras(alumno.nombre), buscado));
  const asiEscritos = posibles.filter((alumno) => iguales(alumno.nombre, nombre));
  return asiEscritos.length ? asiEscritos : posibles;
};

const parteDelNombre: Regla = (alumnos, { nombre }) =>
  alumnos.filter(({ nombre: completo }) => contiene(completo, nombre) || contiene(nombre, completo));

/** Tells whether all words of a written name are the student's. A single one may be a nickname. */
function puedeLlamarse({ nombre }: AlumnoCalificado, escrito: string): boolean {
  const suyas = enPalabras(nombre).split(' ');
  const escritas = enPalabras(escrito).split(' ');
  return escritas.length > 1 && escritas.every((una) => suyas.includes(una));
}

/**
 * Learns what a document's control numbers are. One beside another student's name doesn't count. Where most are, they are
 * places in the teacher's list, and none counts: in a small school they are other students' numbers.
 */
function aprenderNumeros(alumnos: AlumnoCalificado[], registros: RegistroExtraido[]): Regla {
  const esDe = (registro: RegistroExtraido): 'suyo' | 'ajeno' | undefined => {
    const [numerado] = mismoControl(alumnos, registro);
    const llamados = alumnos.filter((alumno) => puedeLlamarse(alumno, registro.nombre));
    if (!numerado || !llamados.length) return undefined;
    return llamados.includes(numerado) ? 'suyo' : 'ajeno';
  };
  const cuantos = (cuales: string) => registros.filter((registro) => esDe(registro) === cuales).length;
  const sonLugares = cuantos('ajeno') > cuantos('suyo');
  return (todos, registro) => (sonLugares || esDe(registro) === 'ajeno' ? [] : mismoControl(todos, registro));
}

/**
 * Gives the students for whom the document has a row, in the order of the class. The surest rule goes first, over all
 * rows. A row that fits several students is nobody's, and so are several rows with one student's name.
 */
export function buscarCoincidencias(alumnos: AlumnoCalificado[], registros: RegistroExtraido[]): Coincidencia[] {
  const suyos = new Map<AlumnoCalificado, RegistroExtraido | undefined>();
  const suNumero = aprenderNumeros(alumnos, registros);
  let libres = registros;
  for (const regla of [suNumero, mismoNombre, parteDelNombre]) {
    const posibles = libres.map((registro) => ({ registro, de: regla(alumnos, registro) }));
    for (const alumno of alumnos) {
      const [suya, ...otras] = posibles.filter(({ de }) => de.includes(alumno));
      if (!suya || suyos.has(alumno)) continue;
      const esDudosa = suya.de.length > 1 || (otras.length > 0 && regla !== suNumero);
      suyos.set(alumno, esDudosa ? undefined : suya.registro);
    }
    libres = posibles.filter(({ de }) => !de.length).map(({ registro }) => registro);
  }
  return alumnos.flatMap((alumno) => {
    const registro = suyos.get(alumno);
    return registro ? { alumno, registro } : [];
  });
}
