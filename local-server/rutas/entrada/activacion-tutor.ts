/*
 * Registers the public routes by which a guardian opens a family account, or adds a child to an
 * existing one. The search answers with the child's record and a 'familia' token, which either
 * activation route passes to the shared activar together with the form. Its yaLaTenia then decides
 * the answer: a new account is confirmed, while an existing one usually leads to the sign-in
 * screen. The first route takes a password and signs the guardian in at once; the second takes
 * none, gives no session, and can work on the account that came with the request.
 */
import { esTelefono } from '../../../src/runtime/formato/telefono';
import { buscarSinSesion } from '../../acceso/busqueda';
import { esSuContrasena } from '../../acceso/contrasenas';
import { cuentaDelAlumno, cuentaDelTutor, type DeAlumno, type DeTutor } from '../../acceso/cuentas';
import { resumirAlumno } from '../../acceso/primer-acceso';
import { nombreDe } from '../../acceso/sesiones';
import type { Area } from '../../area';
import type { Alumno, Cuenta } from '../../modelo/tipos';
import { exito } from '../../respuestas';
import { abrirCuentaFamiliar, type Presentacion } from '../../tienda/tutores/cuenta-familiar';
import { telefonoDeAvisos } from '../../tienda/tutores/dos-telefonos';
import { esCorreo, exigir, textoDe } from '../leer';
import { recibir } from './acceso';

/** A guardian's first access: the child is found first, and its record brings the token that opens the account. */
export const activacionTutor: Area = (escuela) => {
  const { ruta, tienda, codigos } = escuela;

  /** Opens the account of whoever knows the child's CURP, or adds the child to the one that he has. */
  function activar(token: unknown, idAlumnado: unknown, quien: Presentacion, abierta?: Cuenta) {
    // The token stands for the child's account, not the guardian's, so persona is the student and
    // the id has the form 'alumno-' plus his number.
    const { persona: alumno, id } = codigos.tramite('familia', token).cuenta as DeAlumno;
    const { nombre, telefono, correo, contrasena } = quien;
    exigir(id === `alumno-${textoDe(idAlumnado)}`, 'Selecciona nuevamente a tu hijo/a.');
    exigir(nombre.length >= 3, 'Por favor ingresa tu nombre completo (mínimo 3 caracteres).');
    exigir(esTelefono(telefono), 'Ingresa tu número celular personal de 10 dígitos numéricos.');
    exigir(!correo || esCorreo(correo), 'El correo electrónico no tiene un formato válido.');
    // E-mail and password are optional: an empty or absent one skips its check, which the second
    // route relies on, as it sends no password. One of five characters is refused, one of six
    // passes.
    exigir(!contrasena || contrasena.length >= 6, 'La contraseña debe tener al menos 6 caracteres.');
    return { alumno, ...abrirCuentaFamiliar(tienda, alumno, quien, abierta) };
  }

  /** Leads somebody to the account that he has. Nobody gets in without its password. */
  const llevarASuCuenta = ({ Nombre }: Alumno, cuenta: DeTutor, { telefono, correo }: Presentacion) => {
    // Picks the typed name that really opens this account, the phone before the e-mail. If neither
    // does, the phone on the account's record is given instead, and the message says "teléfono".
    const escrito = [telefono, correo].find((uno) => tienda.cuentasDe(uno, 'tutor').includes(cuenta));
    return {
      success: false,
      accountAlreadyActivated: true,
      identifier: escrito ?? cuenta.persona.Telefono,
      message: `Ya tienes cuenta. Entra con tu ${escrito === correo ? 'correo' : 'teléfono'} y tu contraseña de siempre: ahí verás también a ${Nombre}. Si nunca la cambiaste, es la CURP del hijo/a con quien activaste la cuenta.`,
    };
  };

  ruta('POST', '/api/v2/auth/tutor/activar', 'publico', (entrada) => {
    const { token, idAlumnado, nombreTutor, telefonoTutor, emailTutor, password, esOtraPersona } = entrada.cuerpo;
    const quien = {
      nombre: textoDe(nombreTutor),
      telefono: textoDe(telefonoTutor),
      correo: textoDe(emailTutor),
      contrasena: String(password ?? ''),
      esOtraPersona: esOtraPersona === true,
    };
    // When the account already existed, the password typed here gives no entry: recibir runs only
    // for a new one.
    const { alumno, cuenta, yaLaTenia } = activar(token, idAlumnado, quien);
    return yaLaTenia
      ? llevarASuCuenta(alumno, cuenta, quien)
      : { ...recibir(escuela, cuenta, entrada), telefonoDeAvisos: telefonoDeAvisos(cuenta) };
  });

  ruta('POST', '/api/tutor-registro/activar', 'publico', ({ cuerpo, quien: abierta }) => {
    const quien = {
      nombre: textoDe(cuerpo.nombreCompleto),
      telefono: textoDe(cuerpo.telefono),
      correo: textoDe(cuerpo.email),
      esOtraPersona: cuerpo.esOtraPersona === true,
    };
    // Only a literal true adds the child to the account that came with the request. Otherwise that
    // account is ignored and the typed details alone decide, so another guardian can register from
    // the same browser.
    const suya = cuerpo.enMiCuenta === true ? abierta : undefined;
    // An account found with this child's CURP as its password gets the same success answer as a
    // new one, so repeating the request does no harm. With any other password, the guardian is
    // sent to sign in.
    const { alumno, cuenta, yaLaTenia } = activar(cuerpo.token, cuerpo.idAlumnado, quien, suya);
    // Who sends it again after a lost answer has the account that he asked for.
    return yaLaTenia && !esSuContrasena(cuenta, alumno.CURP, escuela.clave)
      ? llevarASuCuenta(alumno, cuenta, quien)
      : { ...exito('Cuenta familiar activada.'), telefonoDeAvisos: telefonoDeAvisos(cuenta) };
  });

  ruta('POST', '/api/tutor-registro/buscar-alumno', 'publico', ({ cuerpo, peticion }) =>
    buscarSinSesion(escuela, peticion, textoDe(cuerpo.termino), conTutor),
  );

  /** Gives the child's record, with what the school knows of its guardian. */
  function conTutor(alumno: Alumno) {
    // Two accounts are at play: the child's, which the token is opened for, and the guardian's,
    // which may not exist, leaving tutor without a value.
    const propia = cuentaDelAlumno(tienda, alumno);
    // The guardian's phone is taken out of the record and goes back only as a suggestion. It
    // counts as given by the student when there is a number but the guardian has no account, or
    // one without a phone; if the guardian's own record has a phone, the flag is false.
    const { telefonoTutor: telefonoSugerido, ...visto } = resumirAlumno(tienda, propia);
    const cuenta = cuentaDelTutor(tienda, alumno);
    return {
      ...visto,
      token: codigos.abrir('familia', propia).token,
      tutor: cuenta && {
        id: cuenta.persona.Id,
        nombre: cuenta.persona.Nombre,
        nombreCompleto: nombreDe(cuenta),
        yaRegistrado: cuenta.activada,
      },
      telefonoSugerido,
      telefonoRegistradoPorAlumno: telefonoSugerido !== undefined && !cuenta?.persona.Telefono,
    };
  }
};
