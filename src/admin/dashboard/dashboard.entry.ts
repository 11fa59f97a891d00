import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { empezarCiclo } from './ciclo';
import { applyActiveWidgetsToDOM } from './tablero/lienzo';
import { esperarPermisos } from './tablero/permisos';
import { loadUserDashboardPreferences } from './tablero/preferencias';

iniciarPantalla(async () => {
  await Promise.all([esperarPermisos(), loadUserDashboardPreferences()]);
  applyActiveWidgetsToDOM();
  document.addEventListener('tesmor:permissions-loaded', applyActiveWidgetsToDOM);
  empezarCiclo();
});
