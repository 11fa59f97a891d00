// The school's register: who is enrolled, and in which class.
import { digitoDeCurp, esCurp } from '../../../src/runtime/formato/curp';
import { nombrarGrupo } from '../../../src/runtime/formato/grado';
import { difierenEnUnaLetra, puedenSerUno } from '../../../src/runtime/formato/pueden-ser-uno';
import {
  type Alumno,
  type Clase,
  type Dia,
  dejoLaEscuela,
  type Situacion,
  type SituacionAnterior,
} from '../../modelo/tipos';
import { dia, hora, sumarDias } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { registrosDeTema } from '../temas';
import { mismaClase, type Tienda } from '../tienda';
import { abrirCuenta, cambiarCurp, corregirPersona, reabrirCuenta } from './cuentas';
import { corregirNombre, leerNombreDeLista, type NombreEscrito } from './nombre-de-lista';

export type DatosAlumno = Pick<Alumno, 'Nro_de_Control' | 'Sexo' | 'Domicilio'> & NombreEscrito & Clase;

type Claves = Pick<Alumno, 'Nro_de_Control' | 'CURP' | 'Nombre_Completo'>;

/** Says whose control number it is. Where the name is the same, too, it is that student with a corrected CURP. */
const deQuienEsElNumero = (dueno: Alumno, { Nro_de_Control, CURP, Nombre_Completo }: Claves): string =>
  esCurp(CURP) && CURP !== dueno.CURP && puedeLlamarse(dueno, Nombre_Completo)
    ? `${dueno.Nombre_Completo} tiene este número de control con otra CURP (${dueno.CURP}). Si cambió, corrígela en su ficha, en Alumnos.`
    : `El número de control ${Nro_de_Control} es de ${dueno.Nombre_Completo}.`;

/** Number of letters of a CURP that follow from name, birth and sex. The registry adds the last two. */
const SE_DEDUCEN = 16;

/** Tells whether the registry may have given this CURP to somebody born since 2000: few work out its last two letters. */
const esDelRegistro = (curp: string): boolean =>
  /[A-Z]\d$/.test(curp) && curp.endsWith(digitoDeCurp(curp.slice(0, -1)));

/** Finds the enrolled student who is meant by a CURP that was worked out, or mistyped. Two of the registry are two people. */
const aQuienSeParece = (tienda: Tienda, { CURP, Nombre_Completo }: Claves): Alumno | undefined =>
  [...tienda.alumnos.values()].find(
    (uno) =>
      difierenEnUnaLetra(uno.CURP.slice(0, SE_DEDUCEN), CURP.slice(0, SE_DEDUCEN)) &&
      !(esDelRegistro(uno.CURP) && esDelRegistro(CURP)) &&
      !dejoLaEscuela(uno) &&
      puedeLlamarse(uno, Nombre_Completo),
  );

/** Tells whose number or CURP it is already, one line each, or else whom somebody new seems to be. */
export function coincidencias(tienda: Tienda, claves: Claves, propio?: Alumno): string[] {
  const suyas = clavesAjenas(tienda, claves, propio);
  const parecido = propio || suyas.length ? undefined : aQuienSeParece(tienda, claves);
  if (!parecido) return suyas;
  const { Nombre_Completo, CURP, Id_Grado, Id_Grupo } = parecido;
  const grupo = nombrarGrupo({ grado: Id_Grado ?? '', grupo: Id_Grupo ?? '' });
  return [
    `Parece ser ${Nombre_Completo}, de ${grupo}, con otra CURP (${CURP}). Si cambió, corrígela en su ficha, en Alumnos.`,
  ];
}

function clavesAjenas(tienda: Tienda, claves: Claves, propio?: Alumno): string[] {
  const { Nro_de_Control, CURP } = claves;
  return [...tienda.alumnos.values()]
    .filter((otro) => otro !== propio)
    .flatMap((otro) => [
      ...(otro.Nro_de_Control === Nro_de_Control ? [deQuienEsElNumero(otro, claves)] : []),
      ...(CURP && otro.CURP === CURP ? [`La CURP ${CURP} es de ${otro.Nombre_Completo}.`] : []),
    ]);
}

function exigirUnico(tienda: Tienda, datos: DatosAlumno, propio?: Alumno) {
  const details = coincidencias(tienda, datos, propio);
  if (details.length) throw new Rechazo('CONFLICTO', 'El alumno ya está registrado en el plantel.', { details });
}

/** Tells whether a form or a list may mean this student by that name, surnames first or last. */
export const puedeLlamarse = ({ Nombre_Completo, CURP }: Alumno, escrito: string): boolean =>
  [escrito, leerNombreDeLista({ Nombre_Completo: escrito, CURP }).Nombre_Completo].some((nombre) =>
    puedenSerUno({ nombre }, { nombre: Nombre_Completo }),
  );

/**
 * Finds who was taken off the lists, by mistake or for a while. Of number, CURP and name, one may have been mistyped.
 * Where only the CURP is the same, it is a brother's.
 */
export const quienVuelve = (tienda: Tienda, { Nro_de_Control, CURP, Nombre_Completo }: Claves): Alumno | undefined =>
  [...tienda.alumnos.values()].find((uno) => {
    if (uno.Estado_Alu === 'Activo' || !CURP || !difierenEnUnaLetra(uno.CURP, CURP)) return false;
    const iguales = [uno.Nro_de_Control === Nro_de_Control, uno.CURP === CURP, puedeLlamarse(uno, Nombre_Completo)];
    return iguales.filter(Boolean).length > 1;
  });

/** The day on which each student was moved last, also by mistake and back. */
const traslados = registrosDeTema('traslados', () => new Map<number, Dia>());

/** Tells whether a student was moved on that day. Rolls taken then may not have had him on their list. */
export const fueTrasladado = (tienda: Tienda, { Id_Alumnado }: Alumno, fecha: Dia): boolean =>
  traslados(tienda).get(Id_Alumnado) === fecha;

/**
 * Moves a student from now on: into a class, or off the lists. Earlier grades and attendance stay with the class in
 * which he was then. Who is put back on the same day has been there all the time.
 */
export function trasladar(tienda: Tienda, alumno: Alumno, destino: Partial<Situacion>): void {
  const { Id_Alumnado, Id_Grado, Id_Grupo, Id_Turno, Estado_Alu } = alumno;
  const anteriores = tienda.situacionesAnteriores.get(Id_Alumnado) ?? [];
  const ahora = tienda.reloj.ahora();
  anteriores.push({ Id_Grado, Id_Grupo, Id_Turno, Estado_Alu, hasta: dia(ahora), aLas: hora(ahora) });
  tienda.situacionesAnteriores.set(Id_Alumnado, anteriores);
  traslados(tienda).set(Id_Alumnado, dia(ahora));
  Object.assign(alumno, destino);
  const vuelta = anteriores.findIndex(
    (una) => una.hasta === dia(ahora) && una.Estado_Alu === alumno.Estado_Alu && mismaClase(una, alumno),
  );
  if (vuelta >= 0) anteriores.length = vuelta;
  tienda.alCambiarAlumnos();
}

/** Gives the last day of the school year that was over last. */
const finDelUltimoCiclo = ({ ciclos, reloj }: Tienda): Dia | undefined =>
  ciclos
    .map(({ Fecha_Fin }) => Fecha_Fin)
    .filter((fin) => fin < reloj.hoy())
    .sort()
    .at(-1);

/** Days of a school year in which offices may still have to promote last year's classes. */
const AL_PRINCIPIO = 60;

/** Tells whether a student has come for the school year that begins: last year's class goes up without him. */
export function esDeNuevoIngreso(tienda: Tienda, { Id_Alumnado }: Alumno): boolean {
  const inscrito = tienda.inscripciones.get(Id_Alumnado);
  const fin = inscrito && finDelUltimoCiclo(tienda);
  if (!fin || inscrito <= fin) return false;
  const hoy = tienda.reloj.hoy();
  return tienda.ciclosEn(hoy).every(({ Fecha_Inicio }) => hoy < sumarDias(Fecha_Inicio, AL_PRINCIPIO));
}

/** Gives where a new student was before: in no class of a school year that is over. */
function antesDeEntrar(tienda: Tienda): SituacionAnterior[] {
  const ultimo = finDelUltimoCiclo(tienda);
  if (!ultimo) return [];
  const sinClase = { Id_Grado: null, Id_Grupo: null, Id_Turno: null, Estado_Alu: 'Inactivo' } as const;
  return [{ ...sinClase, hasta: sumarDias(ultimo, 1), aLas: '00:00' }];
}

/**
 * Enrols a student, who can then sign in for the first time with the CURP. Who comes back has the old record again, and
 * the account, too, unless the office had deleted him.
 */
export function inscribir(tienda: Tienda, datos: DatosAlumno): Alumno {
  const antiguo = quienVuelve(tienda, datos);
  if (antiguo) {
    exigirUnico(tienda, datos, antiguo);
    if (antiguo.Estado_Alu === 'Eliminado') reabrirCuenta(tienda, antiguo);
    corregirPersona(tienda, antiguo, { Nro_de_Control: datos.Nro_de_Control });
    corregir(tienda, antiguo, { ...datos, Domicilio: datos.Domicilio || antiguo.Domicilio });
    trasladar(tienda, antiguo, { Estado_Alu: 'Activo' });
    return antiguo;
  }
  exigirUnico(tienda, datos);
  const Id_Alumnado = tienda.nuevoId();
  const { partes, ...escrito } = datos;
  const alumno: Alumno = {
    ...escrito,
    ...leerNombreDeLista({ ...escrito, partes }),
    Id_Alumnado,
    Correo_Alu: '',
    Telefono_Alu: '',
    Foto: null,
    Estado_Alu: 'Activo',
    encuestaCompletada: false,
  };
  tienda.alumnos.set(Id_Alumnado, alumno);
  tienda.inscripciones.set(Id_Alumnado, tienda.reloj.hoy());
  tienda.situacionesAnteriores.set(Id_Alumnado, antesDeEntrar(tienda));
  tienda.alCambiarAlumnos();
  abrirCuenta(tienda, { portal: 'alumno', persona: alumno }, Id_Alumnado, { usuario: alumno.CURP, activada: false });
  return alumno;
}

/** Finds the deleted record of a student who had been entered twice: his CURP belongs to the one that stays. */
const repetidoDe = (tienda: Tienda, alumno: Alumno, { CURP, Nombre_Completo }: DatosAlumno): Alumno | undefined =>
  [...tienda.alumnos.values()].find(
    (uno) =>
      uno !== alumno && uno.Estado_Alu === 'Eliminado' && uno.CURP === CURP && puedeLlamarse(uno, Nombre_Completo),
  );

/**
 * Corrects a student's data. The control number stays: everything else at school goes by it. Who was off the lists is
 * back on them with another class.
 */
export function corregir(tienda: Tienda, alumno: Alumno, datos: DatosAlumno): void {
  const repetido = repetidoDe(tienda, alumno, datos);
  if (repetido) corregirPersona(tienda, repetido, { CURP: '' });
  exigirUnico(tienda, { ...datos, Nro_de_Control: alumno.Nro_de_Control }, alumno);
  const { Nro_de_Control, Nombre_Completo, partes, Id_Grado, Id_Grupo, Id_Turno, ...corregidos } = datos;
  cambiarCurp(tienda, alumno, datos.CURP);
  corregirPersona(tienda, alumno, { ...corregidos, ...corregirNombre(alumno, datos) });
  if (!mismaClase(alumno, datos)) asignarClase(tienda, alumno, { Id_Grado, Id_Grupo, Id_Turno });
}

/** Puts a student into a class. Who had left, or was left without one, is active again. */
export const asignarClase = (tienda: Tienda, alumno: Alumno, clase: Partial<Clase>): void =>
  trasladar(tienda, alumno, { ...clase, Estado_Alu: 'Activo' });
