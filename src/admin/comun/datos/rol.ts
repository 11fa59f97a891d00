import { pedir } from '../../../runtime/peticiones/pedir';
import { registroDe, texto } from '../../../runtime/registro';

const CAMPOS = ['roleId', 'Id_ROL', 'rolId', 'idRol'];

/** The staff role of whoever is signed in, `1` to `9`. Empty where the server names none. */
export const pedirRol = () =>
  pedir('/api/user', { leer: (quien) => texto(quien, ...CAMPOS) || texto(registroDe(quien.user), ...CAMPOS) });
