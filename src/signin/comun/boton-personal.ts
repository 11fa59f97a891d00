import { cambiarIcono } from '../../runtime/icono';
import { isMobileAppEnvironment } from './institucion/entorno';

/** Labels the first of the role buttons: it is for staff, and in the phone app for teachers. */
export function updateRoleToggleByPlatform(): void {
  const enApp = isMobileAppEnvironment();
  const boton = document.getElementById('mode-personal');
  const texto = document.getElementById('mode-role-text');
  if (boton) boton.title = enApp ? 'Acceso para profesores y personal docente' : 'Acceso administrativo';
  if (texto) texto.textContent = enApp ? 'Profesor' : 'Admin';
  cambiarIcono(document.getElementById('mode-role-icon'), enApp ? 'co_present' : 'shield_person');
}
