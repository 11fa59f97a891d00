import { html } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { recargar } from '../../../runtime/listas/cargar-en';
import { cargarJuntos } from '../../../runtime/listas/cargar-juntos';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { type Estadisticas, pedirEstadisticas } from '../../comun/datos/estadisticas';
import { cargarLasDemas } from '../cargadores';
import { desglosar } from './alertas';
import { donas } from './donas';
import { renderGruposChart } from './grupos';
import { elegirModo } from './modo';
import { addVisualIndicators } from './resumen';
import { renderTendenciaChart } from './tendencia';

const ALERTAS = 'alertas-criticas-desglose-target';

let ultimas: Estadisticas | undefined;

/** The server answered, and has no statistics to give: the other cards may have more luck. */
const esNegativa = (error: unknown) => error instanceof PeticionRechazada && error.estado === 200;

/** Without an answer the figures stay as they were, and the other cards too. */
async function pedirOConservar(): Promise<Estadisticas> {
  try {
    ultimas = await pedirEstadisticas();
    cargarLasDemas();
    return ultimas;
  } catch (error) {
    if (esNegativa(error)) cargarLasDemas();
    else
      mostrarNotificacion('Error al cargar las estadísticas. Por favor, recarga la página.', 'error', { dura: 5000 });
    if (!ultimas) throw error;
    return ultimas;
  }
}

/** Fills the cards that the school's statistics have, and then the others. */
export function cargarEstadisticas(): void {
  const deTendencia = elegirModo({ lugar: 'tendencia', botones: 'modo-tendencia', leyenda: 'tendenciaModeLabel' });
  const deGrupos = elegirModo({ lugar: 'gruposChartContainer', botones: 'modo-grupos', leyenda: 'gruposModeLabel' });
  void cargarJuntos(pedirOConservar, {
    [ALERTAS]: ({ alertas }) => desglosar(alertas),
    'asistencia-plantel': ({ asistencia: { plantel } }) =>
      html`${donas('chartPlantel', 'Asistencia de hoy', plantel)}${addVisualIndicators(plantel)}`,
    'asistencia-clases': ({ asistencia: { clases } }) => donas('chartClases', 'Clases de hoy', clases),
    tendencia: (estadisticas) => renderTendenciaChart(estadisticas, deTendencia()),
    gruposChartContainer: (estadisticas) => renderGruposChart(estadisticas, deGrupos()),
  });
}

/** The same again: one of the places brings the others with it. */
export const loadDashboardData = (): Promise<void> => recargar(porId(ALERTAS));
