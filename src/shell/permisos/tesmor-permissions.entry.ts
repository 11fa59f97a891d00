import { aplicarPermisosALaPagina } from './cumplimiento';

document.addEventListener('tesmor:permissions-loaded', aplicarPermisosALaPagina);
aplicarPermisosALaPagina();
window.TesmorEnforcePermissions = aplicarPermisosALaPagina;
