// The accounts of those who work at the school, and the way into a colleague's portal.
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';
import { guardarUnaVez } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';

const RAIZ = '/api/config/usuarios';

/** Reads whether an account is active; neither, where the server writes something else. */
function leerActivo(valor: unknown): boolean | undefined {
  if ([1, '1', true].includes(valor as string)) return true;
  return [0, '0', false].includes(valor as string) ? false : undefined;
}

const leerRol = (crudo: Registro) => ({ id: idDe(crudo.Id_ROL), nombre: texto(crudo, 'ROL') });

const leerUsuario = (crudo: Registro) => ({
  id: idDe(crudo.Id_Usuario),
  nombreCompleto: texto(crudo, 'Nombre_Completo'),
  nombreUsuario: texto(crudo, 'Nom_Usuario'),
  correo: texto(crudo, 'Correo'),
  rol: leerRol(crudo),
  activo: leerActivo(crudo.Activo),
});

export type Usuario = ReturnType<typeof leerUsuario>;

export const pedirUsuarios = () =>
  pedir(RAIZ, {
    leer: ({ data }) => listaDe(data, leerUsuario),
    siSeNiega: 'No se pudieron cargar los usuarios',
  });

export const pedirRoles = () => pedir('/api/config/roles', { leer: ({ data }) => listaDe(data, leerRol) });

export interface Cuenta {
  nombreCompleto: string;
  nombreUsuario: string;
  correo: string;
  idRol: string;
  /** Without one the account keeps its own. */
  password?: string;
}

/** Saves what is new in an account, or makes one where there is no id. */
const guardar = (cuenta: Cuenta, id?: string) =>
  pedir(id ? `${RAIZ}/${encodeURIComponent(id)}` : RAIZ, { metodo: id ? 'PUT' : 'POST', cuerpo: cuenta });

export const guardarUsuario = (cuenta: Cuenta, id?: string) =>
  guardarUnaVez(id, {
    que: ['usuario', cuenta.nombreUsuario],
    iguales: async () =>
      (await pedirUsuarios()).filter((uno) => tieneLoEscrito({ ...uno, idRol: uno.rol.id }, { ...cuenta })),
    hacer: (suya) => guardar(cuenta, suya),
  });

export const desactivarUsuario = (id: string) => pedir(`${RAIZ}/${encodeURIComponent(id)}`, { metodo: 'DELETE' });

/** Opens a session in a colleague's place. The server has set its cookies by the time it answers. */
export const pedirSesionDe = (id: string) =>
  pedir(`${RAIZ}/${encodeURIComponent(id)}/ir-a-portal`, {
    metodo: 'POST',
    leer: (crudo) => ({
      token: texto(crudo, 'token'),
      cookieName: texto(crudo, 'cookieName'),
      redirectUrl: texto(crudo, 'redirectUrl'),
    }),
    siSeNiega: 'No se pudo generar la sesión del usuario',
    siNadieContesta: 'Error de conexión al generar acceso al portal',
  });
