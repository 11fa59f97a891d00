// Leaves out the students' own addresses: who has one as a guardian's gets a new password for the mother's account.
import { partirNombre } from '../../../../runtime/formato/nombre-segun-curp';
import type { AlumnoDeLista } from '../../../comun/datos/importacion';
import { type Columnas, nombraAlTutor } from './columnas';
import { normalizarEncabezado } from './encabezados';
import { leerFilas } from './filas';
import { type Celdas, textoEn } from './titulos';

/** Whoever likes has an address there. */
const DE_CUALQUIERA = /^(gmail|hotmail|outlook|live|msn|yahoo|icloud|me|aol|prodigy|proton|protonmail)\./;

/** Tells whether most addresses are of the school's own domain. */
function sonDeLaEscuela(correos: readonly string[]): boolean {
  const dominios = correos.map((uno) => uno.replace(/.*@/, ''));
  const comun = dominios.find((uno) => dominios.filter((otro) => otro === uno).length > dominios.length / 2);
  return comun !== undefined && dominios.length > 1 && !DE_CUALQUIERA.test(comun);
}

/** Tells whether an address begins with a name: "ana.pena11@gmail.com" is Ana's, and "mamadeana@gmail.com" isn't. */
const empiezaCon = (correo: string, nombre: string): boolean =>
  normalizarEncabezado(nombre)
    .split(' ')
    .some((palabra) => palabra.length > 2 && correo.toLowerCase().startsWith(palabra));

const nombreDePila = ({ Nombre_Completo: nombre = '', curp = '', ...partes }: AlumnoDeLista): string =>
  partirNombre({ nombre, curp, partes })?.Nombre ?? '';

/** Leaves out the address of a student that stands among those of guardians. */
export function sinSuCorreo(alumno: AlumnoDeLista): AlumnoDeLista {
  const { Tutor_Email: correo = '', NomTutor = '', Tutor_Nombre = '' } = alumno;
  const esSuyo = empiezaCon(correo, nombreDePila(alumno)) && !empiezaCon(correo, `${NomTutor} ${Tutor_Nombre}`);
  return esSuyo ? { ...alumno, Tutor_Email: '' } : alumno;
}

/** Part of the students whose names tell that a column is theirs: many have an address without their name. */
const BASTAN = 1 / 3;

/** Leaves out the columns in which most addresses are the school's, or bear the students' names. */
export function sinCorreosDeAlumnos(filas: Celdas, columnas: Columnas, desde: number): Columnas {
  const alumnos = leerFilas(filas, columnas, desde);
  const sonSuyos = (lugar: number, diceQueSonDelTutor: boolean) => {
    const conCorreo = alumnos
      .map((alumno) => ({ alumno, correo: textoEn(filas[alumno._fila - 1], lugar).toLowerCase() }))
      .filter(({ correo }) => correo.includes('@'));
    const deAlumno = conCorreo.filter(({ alumno, correo }) => empiezaCon(correo, nombreDePila(alumno)));
    return (
      deAlumno.length > conCorreo.length * BASTAN ||
      (!diceQueSonDelTutor && sonDeLaEscuela(conCorreo.map(({ correo }) => correo)))
    );
  };
  return columnas.filter(
    ({ campo, lugar, titulo }) =>
      campo !== 'Tutor_Email' || !sonSuyos(lugar, titulo !== undefined && nombraAlTutor(titulo)),
  );
}
