import type { Escuela } from '../area';
import type { Alumno } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';
import { seAbrioCon, telefonoDelTutor } from '../tienda/tutores/dos-telefonos';
import { vistaAlumno } from '../vistas/perfil';
import { alumnoConCurp, cuentaDelAlumno, cuentaDelTutor, type DeAlumno } from './cuentas';
import { alumnoEnAmbos, type Llegada } from './quien-entra';
import { nombreDe } from './sesiones';

/**
 * Finds the child whose CURP a guardian gives beside a telephone with which no guardian signs in: the office's may be
 * an old one, or a brother's alone. Once the family's account is in use, such a telephone is a mistyped one.
 */
export function hijoPorActivar(tienda: Tienda, { nombre, contrasena }: Llegada): Alumno | undefined {
  const alumno = alumnoConCurp(tienda, contrasena);
  const tienen = [...tienda.cuentasDe(nombre, 'tutor'), ...tienda.cuentasCerradas(nombre, 'tutor')];
  const entraCon = tienen.some((una) => seAbrioCon(una, nombre));
  return alumno && !entraCon && !cuentaDelTutor(tienda, alumno)?.activada ? alumno : undefined;
}

/** Finds the child of who comes so. With the child's own telephone it may be the child, in the wrong place. */
function hijoDeQuienLlega(tienda: Tienda, llegada: Llegada): Alumno | undefined {
  const alumno = hijoPorActivar(tienda, llegada);
  const conEseNombre = tienda.cuentasDe(llegada.nombre, 'alumno');
  return conEseNombre.some((una) => una.activada && una.persona === alumno) ? undefined : alumno;
}

/** The student may have chosen the family's sign-in, or a friend may have been quicker. */
const YA_ACTIVADA = {
  alumno:
    'Tu cuenta ya fue activada. Ingresa con tu correo o teléfono celular. Si no la activaste tú, pide en la escuela que te la devuelvan.',
  tutor:
    'La cuenta familiar ya fue activada. Ingresa con tu correo o teléfono celular. Si eres el alumno, elige arriba "Alumno".',
};

/** Opens the way for whoever types a student's CURP in both fields, or a guardian beside a new telephone. */
export function primerAcceso({ tienda, codigos }: Escuela, tipo: string, llegada: Llegada) {
  const alumno = alumnoEnAmbos(tienda, llegada) ?? (tipo === 'tutor' ? hijoDeQuienLlega(tienda, llegada) : undefined);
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
