import { CLAVE } from '../../../runtime/sesion/claves';
import { leerLocal } from '../../../runtime/sesion/local';
import { getCurrentTenantId, leerEntorno } from './entorno';

const LOGO_PRINCIPAL = '/IMG/Logo_Principal.png';

/** File names of the product's own logo, which the page has in a better size. */
const ES_DEL_PRODUCTO = /LOGO\.png|logo-tesmor\.png/;

export const escuelaElegida = (): string => (leerLocal(CLAVE.nombreInstitucion) || getCurrentTenantId()).toUpperCase();

/** Shows for which school the page signs people in, where the device and not the host decides it. */
export function mostrarInsignia(idDelLogo: string): void {
  const { isMobileApp } = leerEntorno();
  document.getElementById('mobile-tenant-badge')?.classList.toggle('hidden', !isMobileApp);
  if (!isMobileApp) return;
  const nombre = document.getElementById('mobile-tenant-name');
  if (nombre) nombre.textContent = escuelaElegida();
  const logo = leerLocal(CLAVE.logoInstitucion);
  document.getElementById(idDelLogo)?.setAttribute('src', !logo || ES_DEL_PRODUCTO.test(logo) ? LOGO_PRINCIPAL : logo);
}
