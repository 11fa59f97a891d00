// Written into the start page behind its mode buttons: they and the school are right from the first drawing on.
import { updateTenantBadgeUI } from '../comun/institucion/insignia';
import { updateRoleToggleByPlatform } from './boton-personal';

updateTenantBadgeUI('login-institution-logo');
updateRoleToggleByPlatform();
