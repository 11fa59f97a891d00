import { buscarSinSesion } from '../../acceso/busqueda';
import { esSuContrasena } from '../../acceso/contrasenas';
import {
  cuentaDelAlumno,
  cuentaDelTutor,
  cuentasFamiliares,
  type DeAlumno,
  type DeTutor,
  otroTelefonoDe,
  seAbrioCon,
} from '../../acceso/cuentas';
import { resumirAlumno } from '../../acceso/primer-acceso';
import { nombreDe } from '../../acceso/sesiones';
import type { Area } from '../../area';
import type { Alumno, Cuenta } from '../../modelo/tipos';
import { exito, Rechazo } from '../../respuestas';
import {
  activarTutor,
  agregarHijo,
  cuentaDeQuien,
  cuentaEnUso,
  type Presentacion,
  presentarse,
} from '../../tienda/personas/cuenta-familiar';
import { soloLaOficinaVincula } from '../../tienda/personas/tutores';
import { esCorreo, esTelefono, exigir, textoDe } from '../leer';
import { recibir } from './acceso';

/** Gives the end of the telephone that gets the messages, where the account was opened with another. */
const telefonoDeAvisos = (cuenta: DeTutor): string => otroTelefonoDe(cuenta) && cuenta.persona.Telefono.slice(-2);

/** A guardian's first access: the child is found first, and its record brings the token that opens the account. */
export const activacionTutor: Area = (escuela) => {
  const { ruta, tienda, codigos } = escuela;

  /**
   * Refuses a telephone or an e-mail with which somebody else signs in. It may be the same person, under the name on
   * record.
   */
  function exigirContactoLibre(alumno: Alumno, { telefono, correo }: Presentacion) {
    const familia = cuentasFamiliares(tienda, alumno);
    for (const contacto of [telefono, correo]) {
      const duena = (tienda.cuentasDe(contacto, 'tutor') as DeTutor[]).find((una) => seAbrioCon(una, contacto));
      if (!duena) continue;
      throw new Rechazo(
        'CONFLICTO',
        familia.includes(duena)
          ? `Ya tienes cuenta. Entra con tu teléfono. Si ${contacto} es de alguien más de tu familia, escribe otro.`
          : `${contacto} ya pertenece a otra cuenta. Si es la tuya, escribe tu nombre como está en ella. Si no, pide ayuda en la escuela.`,
      );
    }
  }

  /**
   * Opens the account of whoever knows the child's CURP. Who has one already gets the child into it: he signs in with
   * the password that it has.
   */
  function activar(token: unknown, idAlumnado: unknown, quien: Presentacion, abierta?: Cuenta) {
    const { persona: alumno, id } = codigos.tramite('familia', token).cuenta as DeAlumno;
    const { nombre, telefono, correo, contrasena } = quien;
    exigir(id === `alumno-${textoDe(idAlumnado)}`, 'Selecciona nuevamente a tu hijo/a.');
    exigir(nombre.length >= 3, 'Por favor ingresa tu nombre completo (mínimo 3 caracteres).');
    exigir(esTelefono(telefono), 'Ingresa tu número celular personal de 10 dígitos numéricos.');
    exigir(!correo || esCorreo(correo), 'El correo electrónico no tiene un formato válido.');
    exigir(!contrasena || contrasena.length >= 6, 'La contraseña debe tener al menos 6 caracteres.');
    const [suya, enUso] = [cuentaDeQuien(tienda, alumno, quien), cuentaEnUso(tienda, quien, abierta)];
    if (enUso && cuentasFamiliares(tienda, alumno).includes(enUso)) return { alumno, cuenta: enUso, yaLaTenia: true };
    if (suya?.activada || soloLaOficinaVincula(tienda, alumno, enUso?.persona ?? presentarse(quien)))
      throw new Rechazo(
        'CONFLICTO',
        `Para ver a ${alumno.Nombre}, pide ayuda en la escuela. Si ya tienes cuenta, entra con el teléfono con el que se activó.`,
      );
    if (enUso) {
      agregarHijo(tienda, enUso, alumno, suya);
      return { alumno, cuenta: enUso, yaLaTenia: true };
    }
    exigirContactoLibre(alumno, quien);
    return { alumno, cuenta: activarTutor(tienda, alumno, quien), yaLaTenia: false };
  }

  /** Leads somebody to the account that he has. Nobody gets in without its password. */
  const llevarASuCuenta = ({ Nombre }: Alumno, cuenta: DeTutor, { telefono, correo }: Presentacion) => {
    const escrito = [telefono, correo].find((uno) => tienda.cuentasDe(uno, 'tutor').includes(cuenta));
    return {
      success: false,
      accountAlreadyActivated: true,
      identifier: escrito ?? cuenta.persona.Telefono,
      message: `Ya tienes cuenta. Entra con tu ${escrito === correo ? 'correo' : 'teléfono'} y tu contraseña de siempre: ahí verás también a ${Nombre}. Si nunca la cambiaste, es la CURP del hijo/a con quien activaste la cuenta.`,
    };
  };

  ruta('POST', '/api/v2/auth/tutor/activar', 'publico', (entrada) => {
    const { token, idAlumnado, nombreTutor, telefonoTutor, emailTutor, password } = entrada.cuerpo;
    const quien = {
      nombre: textoDe(nombreTutor),
      telefono: textoDe(telefonoTutor),
      correo: textoDe(emailTutor),
      contrasena: String(password ?? ''),
    };
    const { alumno, cuenta, yaLaTenia } = activar(token, idAlumnado, quien);
    return yaLaTenia
      ? llevarASuCuenta(alumno, cuenta, quien)
      : { ...recibir(escuela, cuenta, entrada, true), telefonoDeAvisos: telefonoDeAvisos(cuenta) };
  });

  ruta('POST', '/api/tutor-registro/activar', 'publico', ({ cuerpo, quien: abierta }) => {
    const quien = {
      nombre: textoDe(cuerpo.nombreCompleto),
      telefono: textoDe(cuerpo.telefono),
      correo: textoDe(cuerpo.email),
    };
    const suya = cuerpo.enMiCuenta === true ? abierta : undefined;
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
    const propia = cuentaDelAlumno(tienda, alumno);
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
