// Reads names of forms and lists: there "Ana María de la Cruz Pérez" is "DE LA CRUZ PÉREZ ANA MARÍA".
import { normalizarTextoBusqueda } from '../../../src/runtime/formato/busqueda';
import { type NombreEnPartes, partirNombre } from '../../../src/runtime/formato/nombre-segun-curp';
import { abrevia } from '../../../src/runtime/formato/pueden-ser-uno';
import type { Alumno, Tutor } from '../../modelo/tipos';

type EnPartes = Pick<Alumno, 'Nombre' | 'Apellido_Paterno' | 'Apellido_Materno'>;
type Nombrado = EnPartes & Pick<Alumno, 'Nombre_Completo'>;

const esParticula = (palabra: string) => /^(de|del|la|las|los|y)$/i.test(palabra);

/** Turns a word in capitals into one with the letters of a name. */
function conMinusculas(palabra: string): string {
  if (palabra !== palabra.toUpperCase()) return palabra;
  const enMinusculas = palabra.toLowerCase();
  return esParticula(palabra)
    ? enMinusculas
    : enMinusculas.replace(/(^|[-'’´])\p{L}/gu, (letra) => letra.toUpperCase());
}

const leerParte = (escrito: string) => escrito.trim().split(/\s+/).map(conMinusculas).join(' ');

/** Guardians are called like everybody else, whichever form or list names them in capitals. */
export function nombrarTutor<Datos extends Pick<Tutor, 'Nombre' | 'ApPaterno' | 'ApMaterno'>>(datos: Datos): Datos {
  return {
    ...datos,
    Nombre: leerParte(datos.Nombre),
    ApPaterno: leerParte(datos.ApPaterno),
    ApMaterno: leerParte(datos.ApMaterno),
  };
}

/** Takes the first surname, with the particles before it. */
const tomarApellido = (palabras: string[]) =>
  palabras.splice(0, palabras.findIndex((palabra) => !esParticula(palabra)) + 1).join(' ');

/** Takes the second surname, "Montes de Oca": what follows is a given name, and begins with no particle. */
function tomarSegundoApellido(palabras: string[]): string {
  const apellido = [tomarApellido(palabras)];
  while (esParticula(palabras[0] ?? '') && palabras.filter((palabra) => !esParticula(palabra)).length > 1)
    apellido.push(tomarApellido(palabras));
  return apellido.join(' ');
}

function partirPorParticulas(escrito: string): NombreEnPartes {
  const palabras = escrito.trim().split(/[\s,]+/);
  const ApPaterno = tomarApellido(palabras);
  const ApMaterno = palabras.length > 1 ? tomarSegundoApellido(palabras) : '';
  return { ApPaterno, ApMaterno, Nombre: palabras.join(' ') };
}

/** Takes the last surname, with the particles before it. The first word is always a given name. */
function tomarUltimoApellido(palabras: string[]): string {
  let desde = palabras.length - 1;
  while (desde > 1 && esParticula(palabras[desde - 1] ?? '')) desde--;
  return desde > 0 ? palabras.splice(desde).join(' ') : '';
}

export type Apellidos = Pick<Alumno, 'Apellido_Paterno' | 'Apellido_Materno'>;

/**
 * Parts a guardian's name by a surname that the child has, too. Nothing else tells where "Montes de Oca" ends, and
 * which lists have the surnames first.
 */
function partirComoElHijo(palabras: string[], hijo: Apellidos): NombreEnPartes | undefined {
  const apellidos = [hijo.Apellido_Paterno, hijo.Apellido_Materno].filter(Boolean).map(enPalabras);
  const apellidoEn = (lugar: number) =>
    apellidos.find((suyas) => suyas.every((una, orden) => una === normalizarTextoBusqueda(palabras[lugar + orden])));
  const lugar = palabras.findIndex((_, uno) => apellidoEn(uno));
  const hasta = lugar + (apellidoEn(lugar)?.length ?? 0);
  const antes = palabras.slice(0, lugar);
  const despues = palabras.slice(hasta);
  if (lugar < 0 || !despues.length) return undefined;
  const ApPaterno = palabras.slice(lugar, hasta).join(' ');
  if (antes.length) return { Nombre: antes.join(' '), ApPaterno, ApMaterno: despues.join(' ') };
  const ApMaterno = despues.length > 1 ? tomarSegundoApellido(despues) : '';
  return despues.length ? { Nombre: despues.join(' '), ApPaterno, ApMaterno } : undefined;
}

/** Parts a full name, of a guardian as the child's surnames tell. Otherwise the surnames are the last two. */
export function enPartes(completo: string, hijo?: Apellidos): NombreEnPartes {
  const palabras = completo.trim().split(/[\s,]+/);
  const comoElHijo = hijo && partirComoElHijo(palabras, hijo);
  if (comoElHijo) return comoElHijo;
  const ultimo = tomarUltimoApellido(palabras);
  const penultimo = tomarUltimoApellido(palabras);
  return { Nombre: palabras.join(' '), ApPaterno: penultimo || ultimo, ApMaterno: penultimo && ultimo };
}

export const nombreDeAlumno = ({ Nombre, Apellido_Paterno, Apellido_Materno }: EnPartes): string =>
  [Nombre, Apellido_Paterno, Apellido_Materno].filter(Boolean).join(' ');

/** A student's name as forms and lists send it: whole, and in its parts where they know them. */
export interface NombreEscrito extends Pick<Alumno, 'Nombre_Completo' | 'CURP'> {
  partes?: NombreEnPartes;
}

/** Reads a student's name, in its parts and as a whole. */
export function leerNombreDeLista({ Nombre_Completo, CURP, partes }: NombreEscrito): Nombrado {
  const { Nombre, ApPaterno, ApMaterno } =
    partirNombre({ nombre: Nombre_Completo, curp: CURP, partes }) ?? partirPorParticulas(Nombre_Completo);
  const leidas = {
    Nombre: leerParte(Nombre),
    Apellido_Paterno: leerParte(ApPaterno),
    Apellido_Materno: leerParte(ApMaterno),
  };
  return { ...leidas, Nombre_Completo: nombreDeAlumno(leidas) };
}

const enMayusculas = (escrito: string) => escrito.toUpperCase().trim().replace(/\s+/g, ' ');

/** Tells whether a form or a list has the name as it is, surnames first or last. */
const esElMismoNombre = (escrito: string, { Apellido_Paterno, Apellido_Materno, Nombre, Nombre_Completo }: Alumno) =>
  [[Apellido_Paterno, Apellido_Materno, Nombre].join(' '), Nombre_Completo]
    .map(enMayusculas)
    .includes(enMayusculas(escrito));

/** Gives what a form or a list corrects of a student's name: nothing where only its capitals are others. */
export function corregirNombre(alumno: Alumno, escrito: NombreEscrito): Partial<Nombrado> {
  const { Nombre, Apellido_Paterno: ApPaterno, Apellido_Materno: ApMaterno } = alumno;
  const sigue = !escrito.partes?.Nombre && esElMismoNombre(escrito.Nombre_Completo, alumno);
  const leido = leerNombreDeLista(sigue ? { ...escrito, partes: { Nombre, ApPaterno, ApMaterno } } : escrito);
  const partes = ['Nombre', 'Apellido_Paterno', 'Apellido_Materno'] as const;
  return partes.every((parte) => enMayusculas(leido[parte]) === enMayusculas(alumno[parte])) ? {} : leido;
}

const enPalabras = (nombre: string) => normalizarTextoBusqueda(nombre).split(/[\s,]+/);

const cuantosAcentos = (nombre: string) => nombre.normalize('NFD').match(/\p{M}/gu)?.length ?? 0;

/**
 * Tells whether somebody has written nothing but words of the known name: many leave out accents, some a surname, and
 * "Ma." is María. Who has all of them, and more accents, knows better.
 */
export function esParteDeSuNombre(escrito: string, conocido: string): boolean {
  const suyas = enPalabras(conocido);
  const esParte = enPalabras(escrito).every((una) => {
    const suya = suyas.find((otra) => otra === una) ?? suyas.find((otra) => abrevia(una.replace('.', ''), otra));
    return suya !== undefined && suyas.splice(suyas.indexOf(suya), 1);
  });
  return esParte && (suyas.length > 0 || cuantosAcentos(escrito) <= cuantosAcentos(conocido));
}

/** Tells whether a guardian, who may spell it in his own way, has written less of his name than the school knows. */
export const escribioMenos = (escrito: string, conocido: string): boolean =>
  enPalabras(escrito).length < enPalabras(conocido).length || esParteDeSuNombre(escrito, conocido);
