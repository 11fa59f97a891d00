import { html } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { type Estadisticas, pedirEstadisticas } from '../../comun/datos/estadisticas';
import { cargarLasDemas } from '../cargadores';
import { esNegativa, llenarJuntos } from '../tablero/llenar';
import { desglosar } from './alertas';
import { donas } from './donas';
import { graficaDeGrupos } from './grupos';
import { resumenDePlantel } from './resumen';
import { graficaDeTendencia } from './tendencia';

let ultimas: Estadisticas | undefined;
let adelantadas: Promise<Estadisticas> | undefined;

/** Asks for the first figures while the board is still awaited. */
export function adelantarEstadisticas(): void {
  adelantadas = pedirEstadisticas();
  adelantadas.catch(() => {}); // said when the cards are filled
}

/**
 * Asks for the figures, and has the other cards filled. Without an answer all stay as they were; where the server just
 * has no statistics to give, the others may have more luck.
 */
async function pedirOConservar(): Promise<Estadisticas> {
  const pedidas = adelantadas ?? pedirEstadisticas();
  adelantadas = undefined;
  try {
    ultimas = await pedidas;
    cargarLasDemas();
    return ultimas;
  } catch (error) {
    if (esNegativa(error)) cargarLasDemas();
    else
      mostrarNotificacion('Error al cargar las estadísticas. Por favor, recarga la página.', 'error', {
        dura: 5000,
        seCierra: true,
      });
    if (!ultimas) throw error;
    return ultimas;
  }
}

/** Fills the cards that the school's statistics have, and then the others. */
export const cargarEstadisticas = (): Promise<void> =>
  llenarJuntos(pedirOConservar, {
    'alertas-criticas-desglose-target': desglosar,
    'asistencia-plantel': ({ asistencia: { plantel } }) =>
      html`${donas('chartPlantel', 'Asistencia de hoy', plantel)}${resumenDePlantel(plantel)}`,
    'asistencia-clases': ({ asistencia: { clases } }) => donas('chartClases', 'Clases de hoy', clases),
    tendencia: graficaDeTendencia,
    gruposChartContainer: graficaDeGrupos,
  });
