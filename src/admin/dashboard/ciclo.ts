import { loadDashboardData } from './asistencia/estadisticas';
import { renderCalendar } from './calendario/calendario';
import { renderCentroResoluciones } from './resoluciones/resoluciones';
import { estaPermitida } from './tablero/lienzo';

const PERIODO_MS = 5 * 60 * 1000;

const cargarResoluciones = () => {
  if (estaPermitida('dash_resoluciones')) renderCentroResoluciones();
};

const hoy = () => new Date().toDateString();

/** Fills the board, and goes on doing so while somebody sees the page. A new day has the calendar drawn again. */
export function empezarCiclo(): void {
  let delCalendario = hoy();
  void loadDashboardData();
  renderCalendar();
  cargarResoluciones();
  setInterval(() => {
    if (document.hidden) return;
    void loadDashboardData();
    cargarResoluciones();
    if (delCalendario === hoy()) return;
    delCalendario = hoy();
    renderCalendar();
  }, PERIODO_MS);
}
