// The school's register: who is enrolled, in which class, and who answers for them.
import { digitoDeCurp, esCurp } from '../../../src/runtime/formato/curp';
import { nombrarGrupo } from '../../../src/runtime/formato/grado';
import {
  difierenEnUnaLetra,
  type PersonaEscrita,
  puedenSerUno,
  seLlamanIgual,
} from '../../../src/runtime/formato/pueden-ser-uno';
import { esTelefono, leerTelefono } from '../../../src/runtime/formato/telefono';
import {
  type Alumno,
  type Clase,
  type Dia,
  dejoLaEscuela,
  nombreDeTutor,
  type Situacion,
  type SituacionAnterior,
  type Tutor,
} from '../../modelo/tipos';
import { dia, hora, sumarDias } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { registrosDeTema } from '../temas';
import { mismaClase, type Tienda } from '../tienda';
import { abrirCuenta, cambiarCurp, corregirPersona, reabrirCuenta } from './cuentas';
import { corregirNombre, leerNombreDeLista, type NombreEscrito, nombrarTutor } from './nombre-de-lista';

export type DatosAlumno = Pick<Alumno, 'Nro_de_Control' | 'Sexo' | 'Domicilio'> & NombreEscrito & Clase;

export type DatosTutor = Omit<Tutor, 'Id' | 'Activo'>;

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

/** Finds the enrolled student who is meant by a CURP that somebody has worked out. Two of the registry are two people. */
const aQuienSeParece = (tienda: Tienda, { CURP, Nombre_Completo }: Claves): Alumno | undefined =>
  [...tienda.alumnos.values()].find(
    (uno) =>
      esCurp(CURP) &&
      uno.CURP.slice(0, SE_DEDUCEN) === CURP.slice(0, SE_DEDUCEN) &&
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
  const { CURP, Sexo, Domicilio, Id_Grado, Id_Grupo, Id_Turno } = datos;
  cambiarCurp(tienda, alumno, CURP);
  corregirPersona(tienda, alumno, { CURP, Sexo, Domicilio, ...corregirNombre(alumno, datos) });
  if (!mismaClase(alumno, datos)) asignarClase(tienda, alumno, { Id_Grado, Id_Grupo, Id_Turno });
}

/** Puts a student into a class. Who had left, or was left without one, is active again. */
export const asignarClase = (tienda: Tienda, alumno: Alumno, clase: Partial<Clase>): void =>
  trasladar(tienda, alumno, { ...clase, Estado_Alu: 'Activo' });

const enEscrito = (tutor: DatosTutor): PersonaEscrita => ({
  nombre: nombreDeTutor(tutor),
  apellidos: `${tutor.ApPaterno} ${tutor.ApMaterno}`,
  curp: tutor.CURP,
  email: tutor.Email,
  telefono: tutor.Telefono,
});

/** Tells whether nothing speaks against these data being the same guardian's. */
export const sonUno = (uno: DatosTutor, otro: DatosTutor): boolean => puedenSerUno(enEscrito(uno), enEscrito(otro));

type Clave = 'CURP' | 'Email' | 'Telefono';

/** Finds who has this CURP, e-mail or telephone. Families share the last two, and lists give many the same e-mail. */
function quienesTienen(tienda: Tienda, campo: Clave, datos: DatosTutor): Tutor[] {
  const leer = (uno: DatosTutor) =>
    campo === 'Telefono' ? uno.Telefono.replace(/\D/g, '') : uno[campo].trim().toLowerCase();
  const valor = leer(datos);
  return valor ? [...tienda.tutores.values()].filter((uno) => leer(uno) === valor) : [];
}

/**
 * Finds who of them is the person whom the data name. A corrected surname doesn't matter where the CURP is hers, or
 * where she is `mostrado`, whom a form has shown: lists give many mothers one e-mail or telephone.
 */
const quienesSon = (tienda: Tienda, campo: Clave, datos: DatosTutor, mostrado?: Tutor): Tutor[] =>
  quienesTienen(tienda, campo, datos).filter((uno) =>
    campo === 'CURP' || uno === mostrado ? sonUno(uno, datos) : seLlamanIgual(enEscrito(uno), enEscrito(datos)),
  );

/**
 * Finds the guardian whom these data name: who has the same CURP, e-mail or telephone, and may be that person. Of
 * several, `mostrado` is preferred.
 */
export function tutorConocido(tienda: Tienda, datos: DatosTutor, mostrado?: Tutor): Tutor | undefined {
  for (const campo of ['CURP', 'Email', 'Telefono'] as const) {
    const posibles = quienesSon(tienda, campo, datos, mostrado);
    if (posibles[0]) return posibles.find((uno) => uno === mostrado) ?? posibles[0];
  }
  return undefined;
}

const PROPIAS = { CURP: 'La CURP', Email: 'El correo' } as const;

/** Lists which of these data are somebody else's, who signs in with them. */
const loAjeno = (tienda: Tienda, datos: DatosTutor, mostrado?: Tutor) =>
  (['CURP', 'Email'] as const).flatMap((campo) => {
    const [dueno] = quienesTienen(tienda, campo, datos);
    return dueno && !quienesSon(tienda, campo, datos, mostrado).length ? [{ campo, dueno }] : [];
  });

const sinLoAjeno = (tienda: Tienda, datos: DatosTutor): DatosTutor => ({
  ...datos,
  ...Object.fromEntries(loAjeno(tienda, datos).map(({ campo }) => [campo, ''])),
});

/** Refuses a guardian who is written with somebody else's CURP or e-mail. */
export function exigirLoSuyo(tienda: Tienda, datos: DatosTutor, mostrado?: Tutor): void {
  const [ajeno] = loAjeno(tienda, datos, mostrado);
  if (!ajeno) return;
  const { campo, dueno } = ajeno;
  throw new Rechazo('CONFLICTO', `${PROPIAS[campo]} ${datos[campo]} es de ${nombreDeTutor(dueno)}.`, {
    details: ['Si es la misma persona, corrige sus datos en Tutores.'],
  });
}

/** Registers a guardian, who signs in with e-mail, telephone or CURP once the account is active or has a password. */
export function registrarTutor(tienda: Tienda, datos: DatosTutor): Tutor {
  const tutor: Tutor = { ...nombrarTutor(datos), Id: tienda.nuevoId(), Activo: true };
  tienda.tutores.set(tutor.Id, tutor);
  abrirCuenta(tienda, { portal: 'tutor', persona: tutor }, tutor.Id, {
    usuario: tutor.CURP || tutor.Telefono,
    activada: false,
  });
  return tutor;
}

interface Lazo {
  parentesco?: string;
  principal?: boolean;
  porSuTutor?: boolean;
}

/** Makes somebody answer for a student, once. A student has one main guardian. */
export function vincular(
  tienda: Tienda,
  tutor: Tutor,
  alumno: Alumno,
  { parentesco = 'Tutor', principal, porSuTutor }: Lazo = {},
): void {
  const suyos = tienda.vinculos.filter(({ Id_Alumnado }) => Id_Alumnado === alumno.Id_Alumnado);
  if (suyos.some(({ Id_Tutor }) => Id_Tutor === tutor.Id))
    throw new Rechazo('CONFLICTO', `${alumno.Nombre_Completo} ya está vinculado con este tutor.`);
  const EsPrincipal = principal ?? suyos.length === 0;
  if (EsPrincipal) for (const otro of suyos) otro.EsPrincipal = false;
  tienda.vinculos.push({
    Id_Tutor: tutor.Id,
    Id_Alumnado: alumno.Id_Alumnado,
    Parentesco: parentesco,
    EsPrincipal,
    PorSuTutor: porSuTutor,
  });
}

/** Unties a guardian and a student. The next guardian takes the main one's place. */
export function desvincular(tienda: Tienda, tutor: Tutor, idAlumnado: number): void {
  const lazo = tienda.vinculos.find((uno) => uno.Id_Tutor === tutor.Id && uno.Id_Alumnado === idAlumnado);
  if (!lazo) return;
  tienda.vinculos.splice(tienda.vinculos.indexOf(lazo), 1);
  const siguiente = tienda.vinculos.find((uno) => uno.Id_Alumnado === idAlumnado);
  if (siguiente && lazo.EsPrincipal) siguiente.EsPrincipal = true;
}

/** Guardians whom the office has untied, by student. */
const retirados = registrosDeTema('tutores retirados', () => new Map<number, DatosTutor[]>());

/** Unties a guardian whom only the office may tie again. */
export function retirarTutor(tienda: Tienda, tutor: Tutor, { Id_Alumnado }: Alumno): void {
  desvincular(tienda, tutor, Id_Alumnado);
  retirados(tienda).set(Id_Alumnado, [...(retirados(tienda).get(Id_Alumnado) ?? []), tutor]);
}

/**
 * Tells whether the office alone has somebody else answer for a student: once the main guardian uses her account, and
 * whom it has untied. Of two with one name it may have kept the other.
 */
export function soloLaOficinaVincula(tienda: Tienda, { Id_Alumnado }: Alumno, quien: DatosTutor): boolean {
  const suyos = tienda.tutoresDe(Id_Alumnado);
  const esDeSuyo = suyos.some((uno) => sonUno(uno, quien));
  return (
    suyos.slice(0, 1).some((principal) => usaSuCuenta(tienda, principal)) ||
    (retirados(tienda).get(Id_Alumnado) ?? []).some((uno) => uno === quien || (!esDeSuyo && sonUno(uno, quien)))
  );
}

/** Takes a guardian without children off the register. The account ends. */
export function quitarTutor(tienda: Tienda, tutor: Tutor): void {
  tienda.tutores.delete(tutor.Id);
  const cuenta = tienda.cuentas.findIndex(({ persona }) => persona === tutor);
  if (cuenta >= 0) tienda.cuentas.splice(cuenta, 1);
}

/** Makes two records of one guardian one. Children, letters and notices of the first are the other's from now on. */
export function unirTutores(tienda: Tienda, repetido: Tutor, tutor: Tutor): void {
  const suyos = tienda.vinculos.filter(({ Id_Tutor }) => Id_Tutor === tutor.Id);
  for (const lazo of tienda.vinculos.filter(({ Id_Tutor }) => Id_Tutor === repetido.Id)) {
    const propio = suyos.find(({ Id_Alumnado }) => Id_Alumnado === lazo.Id_Alumnado);
    if (propio) {
      propio.EsPrincipal ||= lazo.EsPrincipal;
      tienda.vinculos.splice(tienda.vinculos.indexOf(lazo), 1);
    } else Object.assign(lazo, { Id_Tutor: tutor.Id, PorSuTutor: true });
  }
  for (const mensaje of tienda.mensajes) if (mensaje.Id_Tutor === repetido.Id) mensaje.Id_Tutor = tutor.Id;
  for (const aviso of tienda.avisos)
    if (aviso.portal === 'tutor' && aviso.destinatario === repetido.Id) aviso.destinatario = tutor.Id;
  quitarTutor(tienda, repetido);
}

interface Puesto {
  parentesco?: string;
  /** Guardian whom the form has shown. Its data correct him, unless they are somebody else's. */
  mostrado?: Tutor | undefined;
}

/** Tells whether a guardian signs in to an account. No list, nor another child's form, changes with what. */
export const usaSuCuenta = (tienda: Tienda, { Id }: Tutor): boolean =>
  tienda.cuentaPorId(`tutor-${Id}`)?.activada === true;

/**
 * Tells whether a guardian's account keeps its telephone, whatever a form or a list has: that may be an old one. It is
 * the new one where the account was opened with it.
 */
export function conservaSuTelefono(tienda: Tienda, { Id, Telefono }: Tutor, escrito: DatosTutor): boolean {
  const cuenta = tienda.cuentaPorId(`tutor-${Id}`);
  return Telefono !== '' && cuenta?.activada === true && cuenta.usuario !== leerTelefono(escrito.Telefono);
}

/** Tells whether a guardian's account has kept another telephone than a form or a list has. */
export function conservaOtroTelefono(tienda: Tienda, tutor: Tutor, datos: DatosTutor): boolean {
  const escrito = leerTelefono(datos.Telefono);
  return esTelefono(escrito) && escrito !== leerTelefono(tutor.Telefono) && conservaSuTelefono(tienda, tutor, datos);
}

/** Adds to a known guardian's record what another child's form says. */
function completarTutor(tienda: Tienda, tutor: Tutor, datos: DatosTutor): void {
  const { Email, Telefono } = tutor;
  const suyos = {
    ...(usaSuCuenta(tienda, tutor) && { Email: Email || datos.Email }),
    ...(conservaSuTelefono(tienda, tutor, datos) && { Telefono }),
  };
  const escritos = Object.entries({ ...datos, ...suyos }).filter(([, valor]) => valor);
  corregirPersona(tienda, tutor, Object.fromEntries(escritos));
}

/**
 * Makes the guardian whom a form names the student's main one: the one whom it has shown, somebody known, or new. The
 * student's own is known by the name, too: the office may write an old telephone.
 */
export function ponerTutorPrincipal(
  tienda: Tienda,
  alumno: Alumno,
  datos: DatosTutor,
  { parentesco, mostrado }: Puesto = {},
): Tutor {
  const corregido = mostrado && sonUno(mostrado, datos) ? mostrado : undefined;
  const suyos = tienda.tutoresDe(alumno.Id_Alumnado);
  const enUso = corregido?.Activo && usaSuCuenta(tienda, corregido) ? corregido : undefined;
  const conocido =
    enUso ?? tutorConocido(tienda, datos, corregido) ?? corregido ?? suyos.find((uno) => sonUno(uno, datos));
  const [principal] = suyos;
  const tutor = conocido ?? registrarTutor(tienda, sinLoAjeno(tienda, datos));
  if (conocido && conocido === corregido) corregirPersona(tienda, conocido, nombrarTutor(datos));
  else if (conocido) completarTutor(tienda, conocido, nombrarTutor(datos));
  if (tutor === principal) return tutor;
  const lazo = tienda.vinculos.find((uno) => uno.Id_Tutor === tutor.Id && uno.Id_Alumnado === alumno.Id_Alumnado);
  desvincular(tienda, tutor, alumno.Id_Alumnado);
  if (corregido) desvincular(tienda, corregido, alumno.Id_Alumnado); // the same person's other record
  vincular(tienda, tutor, alumno, { parentesco: parentesco || lazo?.Parentesco, principal: true });
  return tutor;
}
