import Chart from 'chart.js/auto';
import { porId } from '../../runtime/elementos';
import { recargar } from '../../runtime/listas/cargar-en';
import type { Configuracion } from '../comun/datos/asistencia-clases';
import { recargarMesa } from './recarga';

const objetoDe = (systemConfig: Configuracion | undefined) => ({
  loadDashboardData: recargarMesa,
  loadClasesEnCurso: () => recargar(porId('clases-grid')),
  loadIncidencias: () => recargar(porId('incidencias-list')),
  loadEstadisticas: () => recargar(porId('estadisticas')),
  systemConfig,
  charts: {
    get incidencias() {
      return Chart?.getChart('incidencias-chart');
    },
    get estadisticas() {
      return Chart?.getChart('estadisticas-chart');
    },
  },
});

declare global {
  interface Window {
    /** Loads and charts of the class desk, for the console of whoever develops it. */
    dashboardDebug?: ReturnType<typeof objetoDe>;
  }
}

export function publicarDepuracion(systemConfig: Configuracion | undefined): void {
  if (location.hostname !== 'localhost' && !location.hostname.includes('dev')) return;
  window.dashboardDebug = objetoDe(systemConfig);
  console.log('Modo de desarrollo: dashboardDebug tiene las cargas y las gráficas de la página.');
}
