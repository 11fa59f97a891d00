import { aplicarPermisosALaPagina } from './controles';

document.addEventListener('tesmor:permissions-loaded', aplicarPermisosALaPagina);
aplicarPermisosALaPagina();
window.TesmorEnforcePermissions = aplicarPermisosALaPagina;
