// The signed-in guardian, as answers and this device have them.
import { pedirUsuario } from '../../../runtime/datos/usuario';
import { comoBearer } from '../../../runtime/peticiones/cabeceras';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esRegistro, type Registro, registroDe, texto } from '../../../runtime/registro';
import { CLAVE } from '../../../runtime/sesion/claves';
import { leerPrimera } from '../../../runtime/sesion/local';
import { nombreDePersona } from '../../../runtime/sesion/persona';
import { esRolDeTutor } from '../rol';

/** Takes the guardian's record out of whatever it came in. */
export const tutorDe = (crudo: Registro): Registro =>
  [crudo.tutor, crudo.user, registroDe(crudo.data).tutor].find(esRegistro) ?? crudo;

export function leerTutor(crudo: Registro) {
  const tutor = tutorDe(crudo);
  return {
    /** Id of the account. */
    id: texto(tutor, 'Id', 'id', 'userId'),
    nombre: nombreDePersona(tutor),
  };
}

export type Tutor = ReturnType<typeof leerTutor>;

export const pedirTutor = (): Promise<Registro> => pedir('/api/auth-tutor/verify', { leer: tutorDe });

/** Asks for the guardian whose session is open in this browser. Nothing where it is somebody else's, or none. */
export async function pedirSesionDeTutor(): Promise<Registro | undefined> {
  const token = leerPrimera(CLAVE.tokenTutor, CLAVE.token);
  const { respuesta } = await pedirUsuario({ 'X-Portal-Role': 'tutor', Authorization: comoBearer(token) });
  const rol = texto(respuesta, 'role') || texto(registroDe(respuesta.user), 'role', 'tipo', 'rol');
  return respuesta.tutor || esRolDeTutor(rol) ? tutorDe(respuesta) : undefined;
}

export const solicitarBaja = (siSeNiega: string) =>
  pedir('/api/auth-tutor/solicitar-baja', {
    cuerpo: { motivo: 'Solicitud voluntaria desde el portal de tutores' },
    siSeNiega,
  });
