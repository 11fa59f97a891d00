import { esTelefono, leerTelefono } from '../../src/runtime/formato/telefono';
import type { Escuela } from '../area';
import type { Alumno, Cuenta } from '../modelo/tipos';
import { ponerContrasena } from '../tienda/personas/cuentas';
import type { Tienda } from '../tienda/tienda';
import { vistaAlumno } from '../vistas/perfil';
import { esSuContrasena } from './contrasenas';
import {
  alumnoConCurp,
  cuentaDelAlumno,
  cuentaDelTutor,
  cuentasFamiliares,
  type DeAlumno,
  type DeTutor,
  estaDeBaja,
  loTieneSoloEnLista,
} from './cuentas';
import { nombreDe } from './sesiones';

/** Finds the student whose CURP stands in both fields. */
const alumnoEnAmbos = (tienda: Tienda, identificador: string, contrasena: string) =>
  identificador.toUpperCase() === contrasena.trim().toUpperCase() ? alumnoConCurp(tienda, identificador) : undefined;

/**
 * Finds the child whose CURP a guardian gives beside a telephone that nobody has here: the office's may be an old one.
 * Once the family's account is in use, such a telephone is a mistyped one. With the child's own it is the child, in the
 * wrong place.
 */
function hijoDeQuienLlega(tienda: Tienda, identificador: string, contrasena: string): Alumno | undefined {
  const alumno = alumnoConCurp(tienda, contrasena);
  const deAlguien = [
    ...tienda.cuentasDe(identificador, 'tutor'),
    ...tienda.cuentasCerradas(identificador, 'tutor'),
  ].some((una) => !loTieneSoloEnLista(una, identificador));
  if (!alumno || deAlguien || cuentaDelTutor(tienda, alumno)?.activada) return undefined;
  const esElHijo = tienda.cuentasDe(identificador, 'alumno').some((una) => una.activada && una.persona === alumno);
  return esElHijo ? undefined : alumno;
}

/**
 * Tells whether this password opens the account. Until a guardian has one of their own, the CURP of any child does whom
 * the school has given them, or with whom they opened it. One that was added later doesn't: that takes a name and a
 * telephone.
 */
export function abreLaCuenta({ tienda, clave }: Escuela, cuenta: Cuenta, contrasena: string): boolean {
  if (esSuContrasena(cuenta, contrasena, clave)) return true;
  if (cuenta.portal !== 'tutor') return false;
  const curps = tienda.vinculos
    .filter(({ Id_Tutor, PorSuTutor }) => Id_Tutor === cuenta.persona.Id && !PorSuTutor)
    .flatMap(({ Id_Alumnado }) => tienda.alumnos.get(Id_Alumnado)?.CURP || []);
  return curps.includes(contrasena) && curps.some((curp) => esSuContrasena(cuenta, curp, clave));
}

/**
 * Finds the guardian whose password still is the child's CURP, given as the name too. Of two guardians it doesn't tell
 * which one that is.
 */
export function tutorConCurp(escuela: Escuela, identificador: string, contrasena: string): DeTutor | undefined {
  const alumno = alumnoEnAmbos(escuela.tienda, identificador, contrasena);
  const cuentas = alumno ? cuentasFamiliares(escuela.tienda, alumno) : [];
  const [cuenta, otra] = cuentas.filter((una) => !estaDeBaja(una));
  const abre = !otra && cuenta?.activada && abreLaCuenta(escuela, cuenta, contrasena.trim().toUpperCase());
  return abre ? cuenta : undefined;
}

/**
 * Lets in a guardian who has no password yet, as the office has registered them, with the CURP of any of the children.
 * Of parents who share a telephone, who has been on this device before has an account, and has forgotten its password.
 */
export function estrenarConCurp(tienda: Tienda, cuentas: Cuenta[], contrasena: string, equipo: string) {
  if (cuentas.some(({ activada, equipos }) => activada && equipos.has(equipo))) return undefined;
  const nueva = cuentas.find(
    (una) =>
      una.portal === 'tutor' &&
      !una.activada &&
      tienda.hijosDe(una.persona.Id).some(({ CURP }) => CURP && CURP === contrasena),
  );
  if (nueva) ponerContrasena(nueva, contrasena);
  return nueva;
}

/** The student may have chosen the family's sign-in, or a friend may have been quicker. */
const YA_ACTIVADA = {
  alumno:
    'Tu cuenta ya fue activada. Ingresa con tu correo o teléfono celular. Si no la activaste tú, pide en la escuela que te la devuelvan.',
  tutor:
    'La cuenta familiar ya fue activada. Ingresa con tu correo o teléfono celular. Si eres el alumno, elige arriba "Alumno".',
};

/** Opens the way for whoever types a student's CURP in both fields, or a guardian beside a new telephone. */
export function primerAcceso(escuela: Escuela, tipo: string, identificador: string, contrasena: string) {
  const { tienda, codigos } = escuela;
  const alumno =
    alumnoEnAmbos(tienda, identificador, contrasena) ??
    (tipo === 'tutor' ? hijoDeQuienLlega(tienda, identificador, contrasena) : undefined);
  if (!alumno || !['alumno', 'tutor'].includes(tipo)) return undefined;

  const propia = cuentaDelAlumno(tienda, alumno);
  const cuenta = tipo === 'alumno' ? propia : cuentaDelTutor(tienda, alumno);
  if (cuenta?.activada) return { success: false, accountAlreadyActivated: true, message: YA_ACTIVADA[cuenta.portal] };
  const resumen = resumirAlumno(tienda, propia);
  if (tipo === 'tutor')
    return {
      success: false,
      requiresTutorActivation: true,
      message: 'Activa tu cuenta familiar para continuar.',
      // A guardian whom the school doesn't know yet says first who they are.
      alumno: cuenta
        ? { ...resumen, nombreTutor: nombreDe(cuenta), token: codigos.abrir('familia', propia).token }
        : resumen,
    };
  const activationToken = codigos.abrir('activacion', propia).token;
  return {
    success: false,
    requiresProfileCompletion: true,
    message: 'Completa tus datos para activar tu cuenta.',
    activationToken,
    data: { alumno: resumen, activationToken },
  };
}

/**
 * Gives the telephone that the guardian's first access proposes: the one that the office has of her, or else the one
 * that the student has named. One with which he signs in himself is not proposed: the list may have it in the wrong
 * place.
 */
export function telefonoDelTutor(
  tienda: Tienda,
  { Id_Alumnado, Telefono_Alu, telefonoTutor }: Alumno,
): string | undefined {
  const enLista = leerTelefono(tienda.tutoresDe(Id_Alumnado)[0]?.Telefono);
  const suyo = esTelefono(enLista) ? enLista : telefonoTutor;
  return suyo === Telefono_Alu ? undefined : suyo;
}

/**
 * Gives what activation pages show of the student before anybody is signed in. Whoever has the CURP gets it: of the
 * guardian's telephone only the end.
 */
export function resumirAlumno(tienda: Tienda, { persona }: DeAlumno) {
  const { id, idAlumnado, curp, nroControl, grado, grupo, turno } = vistaAlumno(tienda, persona);
  const nombre = persona.Nombre_Completo;
  const escuela = { nroControl, grado, grupo, turno };
  const telefonoTutor = telefonoDelTutor(tienda, persona)?.slice(-2);
  return { id, idAlumnado, nombre, nombreCompleto: nombre, curp, ...escuela, telefonoTutor };
}
