import { boton } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarClases } from './clases/clases';
import { cargarEstadisticas } from './estadisticas';
import { seguirLasClases } from './eventos';
import { cargarIncidencias } from './incidencias';
import { loadDashboardData, mientrasCarga, recargarAlVolver, setupAutoRefresh } from './recarga';

iniciarPantalla(async () => {
  boton('refrescar').addEventListener('click', loadDashboardData);
  recargarAlVolver();
  setupAutoRefresh(60);
  await mientrasCarga([cargarClases(), cargarIncidencias(), cargarEstadisticas()]);
  seguirLasClases();
});
