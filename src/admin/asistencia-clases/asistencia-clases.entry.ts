import { boton } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { pedirConfiguracion } from '../comun/datos/asistencia-clases';
import { prepararAcciones } from './acciones';
import { prepararAjustes } from './ajustes';
import { cargarClases } from './clases/clases';
import { addConnectionStatus } from './conexion';
import { prepararDiagnostico } from './diagnostico';
import { cargarEstadisticas } from './estadisticas';
import { seguirLasClases } from './eventos';
import { vigilarFallos } from './fallos';
import { cargarIncidencias } from './incidencias';
import { loadDashboardData, mientrasCarga, recargarAlVolver, setupAutoRefresh } from './recarga';
import { prepararReporte } from './reporte';

/** Seconds between two reloads until the school's own setting is known. Phones ask less often. */
const PERIODO = window.innerWidth < 768 ? 120 : 60;

async function ponerPeriodo() {
  setupAutoRefresh(PERIODO);
  try {
    setupAutoRefresh((await pedirConfiguracion()).autoRefresh);
  } catch (error) {
    console.warn('[Tesmor] Sin la configuración de la mesa:', error);
  }
}

iniciarPantalla(() => {
  vigilarFallos();
  boton('refrescar').addEventListener('click', loadDashboardData);
  prepararAcciones();
  prepararReporte();
  prepararAjustes();
  prepararDiagnostico();
  recargarAlVolver();
  addConnectionStatus();
  seguirLasClases();
  void ponerPeriodo();
  void mientrasCarga([cargarClases(), cargarIncidencias(), cargarEstadisticas()]);
});
