/*
 * Loads the AI diagnosis and spreads one answer over three cards: the verdict, the anomalies and
 * the projection. cargarDiagnosticoIA notes whether a new analysis is wanted, and pedir takes that
 * note along with the request. The button is marked busy while a load is under way.
 */
import { html } from 'lit-html';
import { botonPorId, escribir } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { insignia, type Tono } from '../../../runtime/insignia';
import { type Diagnostico, escribirSalud, pedirDiagnostico } from '../../comun/datos/diagnostico-ia';
import { llenarJuntos } from '../tablero/llenar';
import { dibujarProyeccion } from './proyeccion';

/**
 * Both limits belong to the better side: 80 is 'ok', 79 and 60 are 'warn', 59 is 'bad'.
 */
const [BUENA, REGULAR] = [80, 60];

function tonoDe({ score }: Diagnostico): Tono | undefined {
  // Without a score there is no tone, as undefined would otherwise fail both comparisons and come
  // out as 'bad'.
  if (score === undefined) return undefined;
  if (score >= BUENA) return 'ok';
  return score >= REGULAR ? 'warn' : 'bad';
}

const hallazgo = (titulo: string, texto: string) => html`<section><h3>${titulo}</h3><p>${texto}</p></section>`;

/**
 * May give an empty text; dibujar then puts its standing advice there.
 */
const recomendacionDe = ({ recomendacion, operativo }: Diagnostico) =>
  recomendacion ? `${recomendacion.accion} (${recomendacion.impacto})` : operativo;

const dibujar = (diagnostico: Diagnostico) => html`
  <div class="dictamen">
    <p>Salud institucional: <strong>${insignia(escribirSalud(diagnostico), tonoDe(diagnostico))}</strong></p>
    ${hallazgo(
      'Comportamiento de asistencia',
      diagnostico.asistencia || 'Asistencia estable y dentro de los parámetros esperados.',
    )}
    ${hallazgo(
      'Focos de atención',
      diagnostico.riesgo || 'No se registran desviaciones críticas o focos rojos el día de hoy.',
    )}
    ${hallazgo(
      'Recomendación operativa',
      recomendacionDe(diagnostico) || 'Mantener monitoreo continuo de asistencia y cobros.',
    )}
  </div>`;

const anomalia = ({ grupo, descripcion, sugerencia }: Diagnostico['anomalias'][number]) => html`
  <li><strong>${grupo}</strong><p>${descripcion}</p><p class="sugerencia">${icono('target')}${sugerencia}</p></li>`;

/** Lists the groups whose attendance isn't as usual. */
function dibujarAnomalias({ anomalias }: Diagnostico) {
  escribir('ai-anomalias-count', `${anomalias.length} detectadas`);
  return anomalias.length
    ? html`<ul class="anomalias">${anomalias.map(anomalia)}</ul>`
    : html`<p class="tesmor-chart-empty">Sin anomalías críticas detectadas el día de hoy.</p>`;
}

/** Set when somebody wants a new analysis: the next request says so. */
let porRenovar = false;

/**
 * Takes the wish and clears it before asking, so that one click renews one request and later loads
 * are ordinary again.
 */
function pedir() {
  const esta = porRenovar;
  porRenovar = false;
  return pedirDiagnostico(esta);
}

/**
 * Counts the loads under way. With two at once it goes 1, 2, 1, 0, and the button stays busy until
 * the slower one ends.
 */
let enCurso = 0;

export async function cargarDiagnosticoIA(renovar = false): Promise<void> {
  // An ordinary load doesn't cancel a wish that is still waiting: true stays true.
  porRenovar ||= renovar;
  enCurso++;
  botonPorId('btn-refresh-ai').ariaBusy = 'true';
  await llenarJuntos(pedir, {
    'ai-diagnostico': dibujar,
    'ai-anomalias-container': dibujarAnomalias,
    'ai-ews': dibujarProyeccion,
  });
  enCurso--;
  if (!enCurso) botonPorId('btn-refresh-ai').ariaBusy = null;
}

export function prepararDiagnostico(): void {
  botonPorId('btn-refresh-ai').addEventListener('click', () => cargarDiagnosticoIA(true));
}
