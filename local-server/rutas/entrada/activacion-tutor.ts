import { buscarSinSesion } from '../../acceso/busqueda';
import { cuentaDelAlumno, cuentaDelTutor, type DeAlumno, exigirLibre } from '../../acceso/cuentas';
import { resumirAlumno } from '../../acceso/primer-acceso';
import { nombreDe } from '../../acceso/sesiones';
import type { Area } from '../../area';
import type { Alumno } from '../../modelo/tipos';
import { exito, Rechazo } from '../../respuestas';
import { activarTutor, cuentaDeQuien, type Presentacion } from '../../tienda/personas/cuenta-familiar';
import { esCorreo, esTelefono, exigir, textoDe } from '../leer';
import { recibir } from './acceso';

/** A guardian's first access: the child is found first, and its record brings the token that opens the account. */
export const activacionTutor: Area = (escuela) => {
  const { ruta, tienda, codigos } = escuela;

  function activar(token: unknown, idAlumnado: unknown, quien: Presentacion) {
    const { persona, id } = codigos.tramite('familia', token).cuenta as DeAlumno;
    const { nombre, telefono, correo, contrasena } = quien;
    exigir(id === `alumno-${textoDe(idAlumnado)}`, 'Selecciona nuevamente a tu hijo/a.');
    exigir(nombre.length >= 3, 'Por favor ingresa tu nombre completo (mínimo 3 caracteres).');
    exigir(esTelefono(telefono), 'Ingresa tu número celular personal de 10 dígitos numéricos.');
    exigir(!correo || esCorreo(correo), 'El correo electrónico no tiene un formato válido.');
    exigir(!contrasena || contrasena.length >= 6, 'La contraseña debe tener al menos 6 caracteres.');
    const suya = cuentaDeQuien(tienda, persona, quien);
    if (suya?.activada || cuentaDelTutor(tienda, persona)?.activada)
      throw new Rechazo('CONFLICTO', 'Esta cuenta familiar ya se encuentra activada. Entra con tu teléfono celular.');
    // Father and mother may share a telephone: whoever activates the account first signs in with it.
    const esDeAlguien = tienda.cuentaDe(telefono, 'tutor')?.activada;
    exigirLibre(tienda, 'tutor', suya, correo, esDeAlguien ? telefono : '');
    return activarTutor(tienda, persona, quien);
  }

  ruta('POST', '/api/v2/auth/tutor/activar', 'publico', (entrada) => {
    const { token, idAlumnado, nombreTutor, telefonoTutor, emailTutor, password } = entrada.cuerpo;
    const quien = {
      nombre: textoDe(nombreTutor),
      telefono: textoDe(telefonoTutor),
      correo: textoDe(emailTutor),
      contrasena: String(password ?? ''),
    };
    return recibir(escuela, activar(token, idAlumnado, quien), entrada, true);
  });

  ruta('POST', '/api/tutor-registro/activar', 'publico', ({ cuerpo }) => {
    const { token, idAlumnado, nombreCompleto, telefono, email } = cuerpo;
    activar(token, idAlumnado, {
      nombre: textoDe(nombreCompleto),
      telefono: textoDe(telefono),
      correo: textoDe(email),
    });
    return exito('Cuenta familiar activada.');
  });

  ruta('POST', '/api/tutor-registro/buscar-alumno', 'publico', ({ cuerpo, peticion }) =>
    buscarSinSesion(escuela, peticion, textoDe(cuerpo.termino), conTutor),
  );

  /** Gives the child's record. The guardian's known data fill in the form, until somebody has used it. */
  function conTutor(alumno: Alumno) {
    const propia = cuentaDelAlumno(tienda, alumno);
    const { email: _, telefono: __, telefonoTutor, ...visto } = resumirAlumno(tienda, propia);
    const token = codigos.abrir('familia', propia).token;
    const cuenta = cuentaDelTutor(tienda, alumno);
    const nombreCompleto = cuenta && nombreDe(cuenta);
    const yaRegistrado = cuenta?.activada ?? false;
    const tutor = cuenta && { id: cuenta.persona.Id, nombre: cuenta.persona.Nombre, nombreCompleto, yaRegistrado };
    if (yaRegistrado) return { ...visto, tutor, token };
    return {
      ...visto,
      tutor,
      token,
      nombreSugerido: nombreCompleto,
      telefonoSugerido: telefonoTutor,
      emailSugerido: cuenta?.persona.Email,
      telefonoRegistradoPorAlumno: alumno.telefonoTutor !== undefined,
    };
  }
};
