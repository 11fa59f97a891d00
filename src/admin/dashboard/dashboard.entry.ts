import { boton, mostrar } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { esperarPermisos } from '../comun/permisos';
import { prepararPeriodo } from './academico/riesgo';
import { adelantarEstadisticas } from './asistencia/estadisticas';
import { prepararModos } from './asistencia/modo';
import { empezarCiclo } from './ciclo';
import { prepararCajon, renderCustomizationDrawer } from './edicion/cajon';
import { prepararControles } from './edicion/controles';
import { renderCanvasSlotChips } from './edicion/espacio';
import { toggleEditMode } from './edicion/modo';
import { moverConTeclas } from './edicion/orden';
import { prepararDiagnostico } from './ia/diagnostico';
import { cargarSugerenciaIARol, mostrarLetrero } from './ia/sugerencia';
import { alColocar, applyActiveWidgetsToDOM, mostrarElUltimo, recordarEste } from './tablero/lienzo';
import { loadUserDashboardPreferences } from './tablero/preferencias';

function prepararEdicion() {
  for (const id of ['btn-toggle-edit-mode', 'btn-empty-start-customizing'])
    boton(id).addEventListener('click', toggleEditMode);
  prepararControles();
  prepararCajon();
  moverConTeclas();
  alColocar(renderCanvasSlotChips);
  alColocar(renderCustomizationDrawer);
}

function decirSiHayRed() {
  const decir = () => mostrar(navigator.onLine, 'en-linea');
  for (const cambio of ['online', 'offline']) addEventListener(cambio, decir);
  decir();
}

iniciarPantalla(async () => {
  decirSiHayRed();
  prepararModos();
  prepararPeriodo();
  prepararEdicion();
  prepararDiagnostico();
  const tablero = Promise.all([esperarPermisos(), loadUserDashboardPreferences()]);
  adelantarEstadisticas();
  void cargarSugerenciaIARol(tablero);
  if (mostrarElUltimo()) mostrarLetrero();
  await tablero;
  applyActiveWidgetsToDOM();
  recordarEste();
  document.addEventListener('tesmor:permissions-loaded', applyActiveWidgetsToDOM);
  empezarCiclo();
});
