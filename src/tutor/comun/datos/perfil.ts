// The signed-in guardian, as answers and this device have them.
import { pedir } from '../../../runtime/peticiones/pedir';
import { esRegistro, type Registro, registroDe, texto } from '../../../runtime/registro';
import { nombreDePersona } from '../../../runtime/sesion/persona';

export interface Tutor {
  /** Of their account. */
  id: string;
  nombre: string;
}

/** The guardian's record alone, out of whatever it came in. */
export const tutorDe = (crudo: Registro): Registro =>
  [crudo.tutor, crudo.user, registroDe(crudo.data).tutor].find(esRegistro) ?? crudo;

export function leerTutor(crudo: Registro): Tutor {
  const tutor = tutorDe(crudo);
  return { id: texto(tutor, 'Id', 'id', 'userId'), nombre: nombreDePersona(tutor) };
}

export const pedirTutor = (): Promise<Registro> => pedir('/api/auth-tutor/verify', { leer: tutorDe });
