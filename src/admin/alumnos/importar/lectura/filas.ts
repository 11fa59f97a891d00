import { esCurp, leerCurp } from '../../../../runtime/formato/curp';
import { leerSexo } from '../../../../runtime/formato/sexo';
import type { AlumnoDeLista, CampoDeLista, DatosDeLista } from '../../../comun/datos/importacion';
import { type Columna, type Columnas, NOMBRES, nombrarColumna } from './columnas';
import { esNombreDeTutor, NOMBRES_DE_TUTOR, normalizarEncabezado } from './encabezados';
import { type Celdas, textoEn } from './titulos';

/** What a guardian can sign in with. */
const PARA_ENTRAR: readonly CampoDeLista[] = ['Tutor_Telefono', 'Tutor_Email', 'Tutor_CURP'];

const DEL_NOMBRE_DE_TUTOR: readonly CampoDeLista[] = [...NOMBRES_DE_TUTOR, 'Tutor_ApPaterno', 'Tutor_ApMaterno'];

/** What lists have in the place of a guardian's name: that there is none, or that he has died. */
const NO_ES_TUTOR =
  /^(no|no (tiene|hay|aplica|vive|existe|registra|se|sabe).*|sin (padre|madre|papa|mama|tutor|datos?|registro|nombre).*|ningun[oa]|desconocid[oa]|se desconoce|ausente|n a|s [nd]|x*)$|\b(finad[oa]|fallecid[oa]|fallecio|difunt[oa]|qepd|q e p d)\b/;

/** What lists write beside names: "1.- PEÑA LUNA ANA *", "ROSA LUNA (MAMÁ)". */
const JUNTO_AL_NOMBRE = /^\d[^\p{L}]*|[ *]*(\([^)]*\))?$/gu;

/** Parts both parents in one cell: "JORGE IBARRA / LETICIA GARCÍA". In "55/1234/5678" there is one telephone. */
const ENTRE_TUTORES = /\s*(?:[\n;|]|\/(?=\D|(?:\d\s*){8}))\s*/;

/**
 * Gives what a column says in a row, of each parent. "No tiene" and "S/N" are no telephone, "Finado" is nobody's name,
 * and a CURP is no control number.
 */
function leerDatos(fila: readonly unknown[] | undefined, { lugar, campo }: Columna): string[] {
  const escrito = textoEn(fila, lugar);
  if (campo === 'Nro_de_Control' && esCurp(leerCurp(escrito))) return [];
  if (PARA_ENTRAR.includes(campo)) return escrito.split(ENTRE_TUTORES).filter((dato) => /[\d@]/.test(dato));
  const sinNotas = (nombre: string) => nombre.replace(JUNTO_AL_NOMBRE, '');
  if (!DEL_NOMBRE_DE_TUTOR.includes(campo)) return [NOMBRES.includes(campo) ? sinNotas(escrito) : escrito];
  const nombres = escrito.split(ENTRE_TUTORES).filter((nombre) => nombre.length > 1);
  return nombres.filter((nombre) => !NO_ES_TUTOR.test(normalizarEncabezado(nombre))).map(sinNotas);
}

/** Chooses among the guardians who are named in a row: the first one who can have an account, or else the first. */
function elegirTutor(fila: readonly unknown[], columnas: Columnas): string | undefined {
  const dichas = columnas.filter((columna) => columna.bloque && leerDatos(fila, columna)[0]);
  const tiene = (campos: readonly CampoDeLista[], suyo?: string) =>
    dichas.some(({ campo, bloque }) => bloque === suyo && campos.includes(campo));
  const localizable = dichas.find(({ bloque }) => tiene(NOMBRES_DE_TUTOR, bloque) && tiene(PARA_ENTRAR, bloque));
  return (localizable ?? dichas[0])?.bloque;
}

/** Reads a row's known columns. Of several guardians one is taken, with his own data alone. */
function leerCeldas(fila: readonly unknown[], columnas: Columnas): DatosDeLista {
  const datos: DatosDeLista = {};
  const bloque = elegirTutor(fila, columnas);
  for (const columna of columnas) {
    const { campo, union } = columna;
    const esDeOtro = columna.bloque && columna.bloque !== bloque;
    const yaTieneNombre = esNombreDeTutor(campo) && NOMBRES_DE_TUTOR.some((uno) => datos[uno]);
    const valor = esDeOtro || yaTieneNombre ? '' : (leerDatos(fila, columna)[0] ?? '');
    const antes = datos[campo] ?? '';
    datos[campo] = union === undefined ? antes || valor : [antes, valor].filter(Boolean).join(union);
  }
  return datos;
}

const apellidosDe = ({ Apellidos_Juntos, ApPaterno, ApMaterno }: DatosDeLista) =>
  Apellidos_Juntos || [ApPaterno, ApMaterno].filter(Boolean).join(' ');

/** Gives what stands beside the surnames: the given name, whatever its heading, or in some lists all of the name. */
const nombreDe = ({ Nombre, Nombre_Completo }: DatosDeLista) => Nombre || Nombre_Completo || '';

function traeApellidos(datos: DatosDeLista): boolean {
  const apellidos = normalizarEncabezado(apellidosDe(datos));
  return apellidos !== '' && normalizarEncabezado(nombreDe(datos)).includes(apellidos);
}

/** Puts a name together. Its parts stay beside it. */
function reunirNombre<Datos extends DatosDeLista>(datos: Datos, conApellidos: boolean): Datos {
  const [apellidos, Nombre] = [apellidosDe(datos), nombreDe(datos)];
  if (!apellidos || conApellidos) return { ...datos, Nombre_Completo: datos.Nombre_Completo || Nombre };
  return { ...datos, Nombre, Nombre_Completo: [apellidos, Nombre].filter(Boolean).join(' ') };
}

/** Titles of those who teach a group or sign its list: "PROFRA.", "Orientador". */
export const PERSONAL =
  'mtr[oa]|maestr[oa]|prof(?:r?a?|esora?)|lic|ing|psic|dra?|asesora?|orientadora?|prefect[oa]|docente|titular|tutora?|jef[ea]';

/** Words that are in no student's name. Surnames such as GRADO don't belong here. */
const NUNCA_EN_NOMBRES =
  'semestre|grupo|gpo|semana|parcial|(bi|tri)mestre|periodo|momento|evaluacion|bloque|unidad|modulo|ingreso|hombre|mujer|alumno|total|zona|aula';

/** Names that are no student's: repeated headings, classes, and the lines below the list that count the students, or are signed. */
const NO_ES_ALUMNO = new RegExp(
  String.raw`nombre|estudiante|\b(${NUNCA_EN_NOMBRES})(e?s)?\b|^bajas?$|\bespera$|^(${PERSONAL}|ciclo|c c t|sria?|vo bo|elaboro|reviso|autorizo|atentamente|sello|control escolar|(sub)?dir(ec.*)?|esc(uela)?|colegio|instituto|(tele)?sec(undaria)?|pagina|hoja|firma|turno|promedio)\b`,
);

/** Tells whether a row goes on with the student above: merged cells name him in each row that he takes up. */
const esElDeArriba = (uno: DatosDeLista, otro: DatosDeLista = {}): boolean =>
  Boolean(uno.Nro_de_Control || uno.curp) &&
  (['Nro_de_Control', 'curp', 'Nombre_Completo'] as const).every((campo) => uno[campo] === otro[campo]);

const esAlumno = ({ Nro_de_Control = '', curp = '', Nombre_Completo = '' }: DatosDeLista) =>
  esCurp(leerCurp(curp)) ||
  (!NO_ES_ALUMNO.test(normalizarEncabezado(Nombre_Completo)) &&
    (/^\p{L}[^:]{2,}$/u.test(Nombre_Completo) ||
      [Nro_de_Control, curp].some((dato) => /^(?=\S{3})\S*\d\S*$/.test(dato))));

/** Reads all that stands in the students' columns, from this row on. */
export function leerRenglones(filas: Celdas, columnas: Columnas, desde: number): AlumnoDeLista[] {
  const leidas = filas
    .map((fila, lugar) => ({ ...leerCeldas(fila, columnas), _fila: lugar + 1 }))
    .slice(desde)
    .filter(({ _fila, ...datos }) => Object.values(datos).some(Boolean));
  const conApellidos = leidas.filter(traeApellidos).length > leidas.length / 2;
  return leidas.map((datos) => reunirNombre(datos, conApellidos));
}

export const soloAlumnos = (renglones: readonly AlumnoDeLista[]): AlumnoDeLista[] =>
  renglones.filter(esAlumno).filter((uno, lugar, todos) => !esElDeArriba(uno, todos[lugar - 1]));

/** Reads the students of a sheet, from this row on. */
export const leerFilas = (filas: Celdas, columnas: Columnas, desde: number): AlumnoDeLista[] =>
  soloAlumnos(leerRenglones(filas, columnas, desde));

/** Takes the letter O for a zero in a CURP's date. */
const conCeros = (curp: string): string =>
  curp.replace(/^(\s*\S{4})([\dO]{6})/i, (_, letras: string, fecha: string) => letras + fecha.replace(/O/gi, '0'));

/**
 * Reads letters that mean something else than usual: an "M" is a man where the list writes women as "F". A sex in words
 * that nobody knows, "NIÑA" or "2", is left to the CURP.
 */
export function corregirLetras(alumnos: readonly AlumnoDeLista[]): AlumnoDeLista[] {
  const hay = (letra: RegExp) => alumnos.some(({ Sexo = '' }) => letra.test(Sexo));
  const sonMyF = hay(/^f/i) && !hay(/^h/i);
  return alumnos.map((uno) => ({
    ...uno,
    ...(uno.curp && { curp: conCeros(uno.curp) }),
    ...(sonMyF && /^m$/i.test(uno.Sexo ?? '') && { Sexo: 'H' }),
    ...(uno.Sexo && !leerSexo(uno.Sexo) && { Sexo: '' }),
  }));
}

/** Names the columns of which something was left out, as another one had it already. */
export const columnasDeMas = (filas: Celdas, alumnos: readonly AlumnoDeLista[], columnas: Columnas): string[] => {
  const sobra = (columna: Columna) =>
    alumnos.some((uno) => leerDatos(filas[uno._fila - 1], columna).some((dato) => !uno[columna.campo]?.includes(dato)));
  return columnas
    .filter(sobra)
    .flatMap(({ titulo, bloque }) => (titulo ? `${nombrarColumna(titulo, bloque)} (si ya hay otro)` : []));
};
