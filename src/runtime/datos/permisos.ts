import { pedir } from '../peticiones/pedir';
import { esRegistro, idDe } from '../registro';

/** People wait for the menu: after this time the whole of it comes. */
const PLAZO_MS = 8000;

/** What the signed-in person's role may use; nothing where the server does not say. */
export const pedirPermisos = () =>
  pedir('/api/config/permissions/my', {
    plazo: PLAZO_MS,
    leer: ({ roleId, permissions }) => (esRegistro(permissions) ? { roleId: idDe(roleId), permissions } : undefined),
  });
