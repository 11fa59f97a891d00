import type { Escuela } from '../area';
import type { Tienda } from '../tienda/tienda';
import { vistaAlumno } from '../vistas/perfil';
import { alumnoConCurp, cuentaDelAlumno, cuentaDelTutor, type DeAlumno } from './cuentas';

/** Opens the way for whoever types a student's CURP in both fields: the student, or the guardian. */
export function primerAcceso(escuela: Escuela, tipo: string, identificador: string, contrasena: string) {
  const { tienda, codigos } = escuela;
  const esCurp = identificador.toUpperCase() === contrasena.trim().toUpperCase();
  const alumno = esCurp ? alumnoConCurp(tienda, identificador) : undefined;
  if (!alumno || !['alumno', 'tutor'].includes(tipo)) return undefined;

  const propia = cuentaDelAlumno(tienda, alumno);
  const cuenta = tipo === 'alumno' ? propia : cuentaDelTutor(tienda, alumno);
  if (cuenta?.activada)
    return {
      success: false,
      accountAlreadyActivated: true,
      message: 'Tu cuenta ya fue activada. Ingresa con tu correo o teléfono celular.',
    };
  const resumen = resumirAlumno(tienda, propia);
  if (tipo === 'tutor')
    return {
      success: false,
      requiresTutorActivation: true,
      message: 'Activa tu cuenta familiar para continuar.',
      alumno: { ...resumen, token: codigos.abrir('familia', propia).token },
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

/** The student as the activation pages show it before anybody is signed in. */
export function resumirAlumno(tienda: Tienda, { persona }: DeAlumno) {
  const { id, idAlumnado, curp, nroControl, grado, grupo, turno, email, telefono } = vistaAlumno(tienda, persona);
  const nombre = persona.Nombre_Completo;
  const escuela = { nroControl, grado, grupo, turno };
  const telefonoTutor = persona.telefonoTutor ?? tienda.tutoresDe(id)[0]?.Telefono;
  return { id, idAlumnado, nombre, nombreCompleto: nombre, curp, ...escuela, email, telefono, telefonoTutor };
}
