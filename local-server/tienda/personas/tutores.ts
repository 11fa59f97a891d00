// Guardians' records, and for whom each of them answers.
import { type PersonaEscrita, puedenSerUno, seLlamanIgual } from '../../../src/runtime/formato/pueden-ser-uno';
import { esTelefono, leerTelefono } from '../../../src/runtime/formato/telefono';
import { type Alumno, nombreDeTutor, type Tutor } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { abrirCuenta, corregirPersona } from './cuentas';
import { nombrarTutor } from './nombre-de-lista';

export type DatosTutor = Omit<Tutor, 'Id' | 'Activo'>;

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
 * Makes two records of one guardian one. Children, letters and notices of the first are the other's from now on, and its
 * e-mail and telephone correct hers as those of a list do.
 */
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
  const { CURP, Email, Telefono } = repetido;
  quitarTutor(tienda, repetido);
  completarTutor(tienda, tutor, { ...tutor, CURP: tutor.CURP || CURP, Email, Telefono });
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
