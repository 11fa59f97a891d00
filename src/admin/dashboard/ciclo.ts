import { loadDashboardData } from './asistencia/estadisticas';
import { renderCalendar } from './calendario/calendario';
import { renderCentroResoluciones } from './resoluciones/resoluciones';

const PERIODO_MS = 5 * 60 * 1000;

const hoy = () => new Date().toDateString();

/** Fills the board, and goes on doing so while somebody sees the page. A new day has the calendar drawn again. */
export function empezarCiclo(): void {
  let delCalendario = hoy();
  void loadDashboardData();
  renderCalendar();
  renderCentroResoluciones();
  setInterval(() => {
    if (document.hidden) return;
    void loadDashboardData();
    renderCentroResoluciones();
    if (delCalendario === hoy()) return;
    delCalendario = hoy();
    renderCalendar();
  }, PERIODO_MS);
}
