// Opens a guardian's account: the child's CURP finds the record, which brings the token for it.
import { leerAlumno } from '../../../runtime/datos/alumno';
import { type PersonaEscrita, puedenSerUno } from '../../../runtime/formato/pueden-ser-uno';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { type Registro, registroDe, siNo, texto } from '../../../runtime/registro';
import { buscarEnLista } from '../../../signin/comun/datos/busqueda';
import { esteEquipo } from '../../../signin/comun/este-equipo';
import { getCurrentTenantId } from '../../../signin/comun/institucion/entorno';
import { pedir } from '../../../signin/comun/pedir';
import { plataforma } from '../../../signin/comun/plataforma';
import { leerAcceso } from '../../../signin/comun/respuesta';

/** Guardian as the school knows them already. Any field may be empty. */
interface TutorConocido {
  id: string;
  nombre: string;
  /** Given name, to greet them by. */
  nombreDePila: string;
  /** Last two digits of the telephone. */
  finalDelTelefono: string;
  /** True when the child gave that number. */
  telefonoDelAlumno: boolean;
  /** True when the guardian has an account. */
  activo: boolean;
}

export function leerHijoPorActivar(crudo: Registro) {
  const alumno = leerAlumno(crudo);
  const tutor = registroDe(crudo.tutor);
  const nombre =
    texto(crudo, 'nombreSugerido', 'nombreTutor') || texto(tutor, 'nombreCompleto') || texto(tutor, 'nombre');
  return {
    ...alumno,
    id: alumno.id || texto(crudo, 'id'),
    control: alumno.control || texto(crudo, 'control'),
    nombre: alumno.nombre || texto(crudo, 'nombre'),
    curp: texto(crudo, 'curp'),
    token: texto(crudo, 'token'),
    tutor: {
      id: texto(tutor, 'id'),
      nombre,
      nombreDePila: texto(tutor, 'nombre') || nombre,
      finalDelTelefono: texto(crudo, 'telefonoSugerido', 'telefonoTutor').slice(-2),
      telefonoDelAlumno: siNo(crudo, 'telefonoRegistradoPorAlumno'),
      activo: siNo(tutor, 'yaRegistrado'),
    },
  };
}

export type HijoPorActivar = ReturnType<typeof leerHijoPorActivar>;

export const buscarHijos = (termino: string): Promise<HijoPorActivar[]> =>
  buscarEnLista('/api/tutor-registro/buscar-alumno', { termino }, leerHijoPorActivar);

export interface Contacto {
  nombre: string;
  telefono: string;
  email: string;
  /** It isn't the guardian whom the school knows, though both have one name. */
  esOtraPersona?: boolean;
}

/** Gives the guardian whom the school knows, or nobody where somebody else has written his name. */
export const tutorQueEscribe = ({ tutor }: HijoPorActivar, escrito: PersonaEscrita): Partial<TutorConocido> =>
  puedenSerUno(tutor, escrito) ? tutor : {};

export interface CuentaAnterior {
  /** Telephone or e-mail that opens it. */
  identificador: string;
  mensaje: string;
}

/** Reads from a refusal that the guardian has an account. The child is in it now, and its password stays. */
export const cuentaAnterior = (error: unknown): CuentaAnterior | undefined =>
  error instanceof PeticionRechazada && siNo(error.respuesta, 'accountAlreadyActivated')
    ? { identificador: texto(error.respuesta, 'identifier'), mensaje: error.message }
    : undefined;

/**
 * Opens the account, or adds the child to the one that is open here. The guardian signs in afterwards. Gives the end of
 * the telephone that gets the school's messages, where it is another.
 */
export function registrarTutor(hijo: HijoPorActivar, contacto: Contacto, enMiCuenta: boolean) {
  const { nombre, telefono, email, esOtraPersona } = contacto;
  const tutorId = (!esOtraPersona && tutorQueEscribe(hijo, contacto).id) || null;
  return pedir('/api/tutor-registro/activar', {
    cuerpo: {
      idAlumnado: hijo.id,
      tutorId,
      nombreCompleto: nombre,
      nombre,
      telefono,
      email,
      token: hijo.token,
      esOtraPersona,
      enMiCuenta,
    },
    leer: (respuesta) => texto(respuesta, 'telefonoDeAvisos'),
    siSeNiega: 'No se pudo activar la cuenta.',
  });
}

/**
 * Opens the account and lets the guardian in, unless `corte` comes first. An empty password becomes the child's CURP.
 */
export function activarTutor(
  { id, token, curp }: HijoPorActivar,
  { nombre, telefono, email, password, esOtraPersona }: Contacto & { password: string },
  corte?: AbortSignal,
) {
  const clientPlatform = plataforma();
  const equipo = esteEquipo();
  return pedir('/api/v2/auth/tutor/activar', {
    cuerpo: {
      idAlumnado: id,
      nombreTutor: nombre,
      telefonoTutor: telefono,
      emailTutor: email.toLowerCase(),
      esOtraPersona,
      password,
      token,
      curp,
      ...equipo,
      clientPlatform,
      tenantId: getCurrentTenantId(),
    },
    cabeceras: {
      'X-Portal-Role': 'tutor',
      'X-Client-Platform': clientPlatform,
      'X-Device-Id': equipo.deviceId ?? '',
    },
    corte,
    leer: leerAcceso,
    siSeNiega: 'No se pudo activar la cuenta familiar.',
  });
}
