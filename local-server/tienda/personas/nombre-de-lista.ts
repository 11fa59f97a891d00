// Reads names of forms and lists: there "Ana María de la Cruz Pérez" is "DE LA CRUZ PÉREZ ANA MARÍA".
import { normalizarTextoBusqueda } from '../../../src/runtime/formato/busqueda';
import type { Alumno, Tutor } from '../../modelo/tipos';

type EnPartes = Pick<Alumno, 'Nombre' | 'Apellido_Paterno' | 'Apellido_Materno'>;

const esParticula = (palabra: string) => /^(de|del|la|las|los|y)$/i.test(palabra);

/** Turns a word in capitals into one with the letters of a name. */
function conMinusculas(palabra: string): string {
  if (palabra !== palabra.toUpperCase()) return palabra;
  const enMinusculas = palabra.toLowerCase();
  return esParticula(palabra) ? enMinusculas : enMinusculas.replace(/(^|[-'’])\p{L}/gu, (letra) => letra.toUpperCase());
}

const leerPalabras = (escrito: string) => escrito.trim().split(/\s+/).map(conMinusculas);

/** Guardians are called like everybody else, whichever form or list names them in capitals. */
export function nombrarTutor<Datos extends Pick<Tutor, 'Nombre' | 'ApPaterno' | 'ApMaterno'>>(datos: Datos): Datos {
  const leer = (parte: string) => leerPalabras(parte).join(' ');
  return {
    ...datos,
    Nombre: leer(datos.Nombre),
    ApPaterno: leer(datos.ApPaterno),
    ApMaterno: leer(datos.ApMaterno),
  };
}

/** Takes the first surname, with the particles before it. */
const tomarApellido = (palabras: string[]) =>
  palabras.splice(0, palabras.findIndex((palabra) => !esParticula(palabra)) + 1).join(' ');

function enPartes(escrito: string): EnPartes {
  const palabras = leerPalabras(escrito);
  const Apellido_Paterno = tomarApellido(palabras);
  const Apellido_Materno = palabras.length > 1 ? tomarApellido(palabras) : '';
  return { Apellido_Paterno, Apellido_Materno, Nombre: palabras.join(' ') };
}

export const nombreDeAlumno = ({ Nombre, Apellido_Paterno, Apellido_Materno }: EnPartes): string =>
  [Nombre, Apellido_Paterno, Apellido_Materno].filter(Boolean).join(' ');

/** Reads a student's name, in its parts and as a whole. */
export function leerNombreDeLista(escrito: string): EnPartes & Pick<Alumno, 'Nombre_Completo'> {
  const partes = enPartes(escrito);
  return { ...partes, Nombre_Completo: nombreDeAlumno(partes) };
}

const enMayusculas = (escrito: string) => escrito.toUpperCase().trim().replace(/\s+/g, ' ');

/** Gives the ways in which a name is written: in the order of forms and lists, and as other pages show it. */
const escritosDe = ({ Apellido_Paterno, Apellido_Materno, Nombre, Nombre_Completo }: Alumno) =>
  [[Apellido_Paterno, Apellido_Materno, Nombre].join(' '), Nombre_Completo].map(enMayusculas);

/** Tells whether a form or a list has the name as it is. */
export const esElMismoNombre = (escrito: string, alumno: Alumno): boolean =>
  escritosDe(alumno).includes(enMayusculas(escrito));

/** Tells whether a list has the name as it is, but for its accents: many are written without. */
export const esSuNombreSinAcentos = (escrito: string, alumno: Alumno): boolean =>
  escritosDe(alumno)
    .map(normalizarTextoBusqueda)
    .includes(normalizarTextoBusqueda(enMayusculas(escrito)));
