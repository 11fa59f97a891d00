// What the school knows of its guardians: who is on record, and what forms and lists correct.
import type { Alumno, Tutor } from '../../modelo/tipos';
import { abrirCuenta, corregirPersona } from '../personas/cuentas';
import { nombrarTutor } from '../personas/nombre-de-lista';
import type { Tienda } from '../tienda';
import { conservaSuTelefono, usaSuCuenta } from './dos-telefonos';
import { desvincular, vincular } from './por-quien-responde';
import { type DatosTutor, sinLoAjeno, sonUno, tutorConocido } from './quien-es';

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
