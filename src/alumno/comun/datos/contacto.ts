// A student's change of e-mail and telephone.
import { Cola, type Desenlace } from '../../../runtime/pendientes/cola';
import { pedir } from '../../../runtime/peticiones/pedir';
import { actualizarPerfilGuardado, duenoDeLaSesion } from './perfil';

const DIRECCION = '/api/alumno-config/contacto';
const NEGADO = 'No se pudieron actualizar tus datos de contacto.';

export interface Contacto {
  email: string;
  telefono: string;
}

export const colaDeContacto = new Cola<Contacto>({
  nombre: 'contacto',
  clave: (dueno) => `tesmor_alumno_pending_contacto_${dueno}`,
  dueno: duenoDeLaSesion,
  leer: ({ email, telefono }) =>
    typeof email === 'string' && typeof telefono === 'string' ? { email, telefono } : undefined,
  peticion: ({ email, telefono }) => ({
    direccion: DIRECCION,
    metodo: 'PUT',
    cuerpo: { email, telefono },
  }),
  soloLaUltima: true,
  siSeNiega: NEGADO,
  alEntregar(contacto, dueno) {
    if (dueno === duenoDeLaSesion()) actualizarPerfilGuardado(contacto);
  },
  explicar: (_, motivo) => ({
    icono: 'warning',
    titulo: 'Tus datos de contacto no se guardaron',
    texto: motivo,
  }),
});

export function contactoPendiente(): Contacto | undefined {
  const [ultimo] = colaDeContacto.propias();
  return ultimo?.negativa ? undefined : ultimo;
}

/** Changes the e-mail, too. The password that this takes waits on no device. */
export async function cambiarCorreo(contacto: Contacto, password: string): Promise<void> {
  const cuerpo = { ...contacto, password };
  await pedir(DIRECCION, { metodo: 'PUT', cuerpo, siSeNiega: NEGADO });
  for (const anterior of colaDeContacto.propias()) colaDeContacto.quitar(anterior);
  actualizarPerfilGuardado(contacto);
}

/** Changes the telephone, on the device while the server is out of reach. Fails with the server's reason. */
export const guardarContacto = (contacto: Contacto): Promise<Desenlace> => colaDeContacto.entregar(contacto);
