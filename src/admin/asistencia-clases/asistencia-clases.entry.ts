import { botonPorId } from '../../runtime/elementos';
import { cederElPaso } from '../../runtime/inicio/documento';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { pedirConfiguracion } from '../comun/datos/asistencia-clases';
import { prepararAcciones } from './acciones';
import { prepararAjustes } from './ajustes';
import { cargarClases } from './clases/clases';
import { vigilarConexion } from './conexion';
import { publicarDepuracion } from './depuracion';
import { prepararDiagnostico } from './diagnostico';
import { cargarEstadisticas } from './estadisticas';
import { seguirLasClases } from './eventos';
import { vigilarFallos } from './fallos';
import { cargarIncidencias } from './incidencias';
import { mientrasCarga, recargarAlVolver, recargarCada, recargarMesa } from './recarga';
import { prepararReporte } from './reporte';

/** Seconds between two reloads until the school's own setting is known. Phones ask less often. */
const PERIODO = matchMedia('(max-width: 767px)').matches ? 120 : 60;

async function leerAjustes() {
  recargarCada(PERIODO);
  try {
    const ajustes = await pedirConfiguracion();
    recargarCada(ajustes.autoRefresh);
    return ajustes;
  } catch (error) {
    console.warn('[Tesmor] Sin la configuración de la mesa:', error);
    return undefined;
  }
}

iniciarPantalla(async () => {
  vigilarFallos();
  botonPorId('refrescar').addEventListener('click', recargarMesa);
  prepararAcciones();
  prepararReporte();
  prepararAjustes();
  prepararDiagnostico();
  recargarAlVolver();
  vigilarConexion();
  seguirLasClases();
  const estadisticas = cargarEstadisticas();
  await cederElPaso();
  const ajustes = leerAjustes();
  await mientrasCarga([cargarClases(), cargarIncidencias(), estadisticas]);
  publicarDepuracion(await ajustes);
});
