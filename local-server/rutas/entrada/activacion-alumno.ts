/*
 * Registers the public routes through which a student activates his own account, by two separate
 * paths. On one, an 'activacion' step gathers the e-mail and phones, a code is mailed, and a
 * correct code activates the account and signs the student in. On the other, a search hands out a
 * 'registro' token with the student's record, and that token activates the account directly,
 * without a session. What must last between requests hangs on the step that the token names, so
 * each later request has to bring the token back.
 */
import { esTelefono } from '../../../src/runtime/formato/telefono';
import { buscarSinSesion } from '../../acceso/busqueda';
import { cuentaDelAlumno, type DeAlumno } from '../../acceso/cuentas';
import { resumirAlumno } from '../../acceso/primer-acceso';
import type { Area } from '../../area';
import { exito, Rechazo } from '../../respuestas';
import { activarAlumno } from '../../tienda/personas/cuentas';
import { telefonoDelTutor } from '../../tienda/tutores/dos-telefonos';
import { esCorreo, exigir, textoDe } from '../leer';
import { recibir } from './acceso';

/** A student's first access, with a code or from a search in the school's lists. */
export const activacionAlumno: Area = (escuela) => {
  const { ruta, tienda, codigos } = escuela;

  /** Reads the step of an account that nobody has activated since it began. */
  function leerTramite(asunto: 'activacion' | 'registro', token: unknown) {
    const tramite = codigos.tramite(asunto, token);
    // Checked on each request, because a token can outlive the moment when activation was
    // possible: the search gives one even for an activated account, and two steps may be open for
    // the same student. Whoever finishes second is refused here, before his contact details
    // replace the first ones.
    if (tramite.cuenta.activada) throw new Rechazo('CONFLICTO', 'Esta cuenta ya fue activada.');
    return tramite;
  }

  ruta('POST', '/api/v2/auth/alumno/completar-activacion', 'publico', ({ cuerpo }) => {
    const tramite = leerTramite('activacion', cuerpo.activationToken ?? cuerpo.preAuthToken);
    const correo = textoDe(cuerpo.email).toLowerCase();
    const [telefono, telefonoTutor] = [textoDe(cuerpo.telefono), textoDe(cuerpo.telefonoTutor)];
    exigir(esCorreo(correo), 'Ingresa un correo electrónico válido.');
    // A blank guardian phone falls back to the number already known for this student. With
    // neither, an empty string goes on to the check below.
    const deSuFamilia = telefonoTutor || telefonoDelTutor(tienda, (tramite.cuenta as DeAlumno).persona) || '';
    exigir(esTelefono(telefono) && esTelefono(deSuFamilia), 'Los teléfonos deben tener exactamente 10 dígitos.');
    // Compares with the number found above, not just the typed one: a student who leaves the
    // guardian's phone blank and gives that same number as his own is refused too.
    exigir(telefono !== deSuFamilia, 'El teléfono del tutor debe ser diferente a tu número celular.');
    // Must be kept before the code goes out, since resending and verifying read it from here. The
    // guardian's phone is kept as typed, so it stays blank when the known number was used. Sending
    // the form again replaces all three values.
    tramite.datos = { correo, telefono, telefonoTutor };
    codigos.enviar(tramite, correo);
    return {
      ...exito(`Enviamos un código de 6 dígitos a ${correo}.`),
      requiresOtp: true,
      email: correo,
      identifier: correo,
      emailHint: correo, // whole: its student has just typed it, perhaps with a wrong letter
      preAuthToken: tramite.token,
    };
  });

  ruta('POST', '/api/v2/auth/alumno/reenviar-activacion-otp', 'publico', ({ cuerpo }) => {
    const tramite = leerTramite('activacion', cuerpo.preAuthToken);
    // The new code goes only to the address kept in the step; one sent in this request is ignored.
    // A step whose form was never completed has no address and stops here.
    exigir(tramite.datos.correo, 'Completa primero tus datos de contacto.');
    codigos.enviar(tramite, String(tramite.datos.correo));
    return exito('Se ha enviado un nuevo código a tu correo.');
  });

  ruta('POST', '/api/v2/auth/alumno/verificar-activacion-otp', 'publico', (entrada) => {
    const tramite = leerTramite('activacion', entrada.cuerpo.preAuthToken);
    // Has to come before the activation. Its result isn't used, so a wrong code can stop the
    // request only by throwing.
    codigos.comprobar(tramite, entrada.cuerpo.otp);
    const { correo = '', telefono = '', telefonoTutor } = tramite.datos;
    activarAlumno(tramite.cuenta as DeAlumno, { correo, telefono, telefonoTutor });
    return recibir(escuela, tramite.cuenta, entrada);
  });

  ruta('POST', '/api/auth-alumno/buscar-alumno', 'publico', ({ cuerpo, peticion }) =>
    buscarSinSesion(escuela, peticion, textoDe(cuerpo.query), (alumno) => {
      const cuenta = cuentaDelAlumno(tienda, alumno);
      const { token } = codigos.abrir('registro', cuenta);
      return { ...resumirAlumno(tienda, cuenta), yaRegistrado: cuenta.activada, token };
    }),
  );

  ruta('POST', '/api/auth-alumno/register-simple', 'publico', ({ cuerpo }) => {
    const { cuenta } = leerTramite('registro', cuerpo.token);
    // The chosen record must be the one that the token was opened for: idAlumnado 1234 passes only
    // if the account's id is 'alumno-1234'. This catches a page that shows one student while
    // holding another's token.
    exigir(cuenta.id === `alumno-${textoDe(cuerpo.idAlumnado)}`, 'Selecciona nuevamente tu registro.');
    const [correo, telefono] = [textoDe(cuerpo.email).toLowerCase(), textoDe(cuerpo.telefono)];
    exigir(esCorreo(correo), 'Ingresa un correo electrónico válido.');
    exigir(esTelefono(telefono), 'Ingresa tu número de teléfono celular a 10 dígitos.');
    activarAlumno(cuenta as DeAlumno, { correo, telefono });
    return exito('Cuenta activada.');
  });
};
