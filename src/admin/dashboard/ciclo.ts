import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { cargarEstadisticas } from './asistencia/estadisticas';
import { cargarCalendario } from './calendario/calendario';
import { cargarResoluciones } from './resoluciones/resoluciones';

const PERIODO_MS = 5 * 60 * 1000;

const hoy = () => enLaEscuela().toDateString();

/** Fills the board, and fills it anew while somebody sees the page. A new day has the calendar drawn anew. */
export function empezarCiclo(): void {
  let delCalendario = hoy();
  void cargarEstadisticas();
  cargarCalendario();
  cargarResoluciones();
  setInterval(() => {
    if (document.hidden) return;
    void cargarEstadisticas();
    cargarResoluciones();
    if (delCalendario === hoy()) return;
    delCalendario = hoy();
    cargarCalendario();
  }, PERIODO_MS);
}
