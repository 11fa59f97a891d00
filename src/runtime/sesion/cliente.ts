import { esAppMovil } from '../direcciones/anfitrion';
import { direccionParaEntrar } from '../direcciones/resolver';
import { refresh } from '../peticiones/renovacion';
import { almacen } from './almacen';
import { login } from './entrada';
import { getTenantId, setTenantId } from './institucion';
import { logout } from './salida';
import { getAccessToken, getAuthHeaders, getRefreshToken } from './tokens';

/** Functions about the session that the sign-in pages offer to every script. */
export const clienteDeSesion = {
  isNative: esAppMovil,
  resolveApiUrl: direccionParaEntrar,
  getTenantId,
  setTenantId,
  getAccessToken,
  getRefreshToken,
  getAuthHeaders,
  login,
  refresh,
  logout,
  Storage: almacen,
};
