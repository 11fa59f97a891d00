import { pedir } from '../peticiones/pedir';
import { esRegistro, idDe } from '../registro';

/** Time limit of the answer: people wait for the menu, which then comes whole. */
const PLAZO_MS = 8000;

/** Asks what the signed-in person's role may use. Gives nothing where the server does not say. */
export const pedirPermisos = () =>
  pedir('/api/config/permissions/my', {
    plazo: PLAZO_MS,
    leer: ({ roleId, permissions }) => (esRegistro(permissions) ? { roleId: idDe(roleId), permissions } : undefined),
  });
