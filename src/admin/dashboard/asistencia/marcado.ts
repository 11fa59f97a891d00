import { html } from '../../../pages/html';
import { segmentos } from '../../../pages/segmentos';
import { tarjeta, tarjetaQueGira } from '../tablero/tarjeta';

const MIENTRAS = 'Actualizando...';

export const alertasCriticas = tarjetaQueGira(
  'dash_alertas_criticas',
  {
    titulo: 'Alertas críticas',
    idCifra: 'alertas-criticas',
    cifra: '--',
    texto: 'Alumnos en riesgo de reprobación por faltas',
    pie: 'Riesgo asistencial',
    pista: 'Toca para desglose',
  },
  {
    titulo: 'Desglose de alertas',
    enlaces: [['Ir a asistencia', '/admin/asistencia-plantel.html']],
    contenido: html`<div id="alertas-criticas-desglose-target" data-cargando="Cargando desglose..." data-scrolls role="group" aria-label="Desglose de alertas"></div>`,
    pie: 'Riesgo asistencial',
  },
);

export const asistenciaPlantel = tarjeta('dash_asistencia_plantel', {
  id: 'asistencia-plantel',
  titulo: 'Histórico de asistencia al plantel',
  etiqueta: 'Entrada/Salida',
  mientras: MIENTRAS,
  alto: 248,
});

export const asistenciaClases = tarjeta('dash_asistencia_clases', {
  id: 'asistencia-clases',
  titulo: 'Histórico de asistencia a clases',
  etiqueta: 'Por materia',
  mientras: MIENTRAS,
  alto: 190,
});

const deQue = (id: string, leyenda: string, idPlantel: string, idClases: string) =>
  segmentos({
    id,
    leyenda,
    opciones: [
      ['plantel', 'Plantel', idPlantel],
      ['clases', 'Clases', idClases],
    ],
  });

export const tendencia = tarjeta('dash_tendencia', {
  id: 'tendencia',
  titulo: 'Tendencia de asistencia',
  etiqueta: 'Últimos 7 días',
  texto: html`Evolución diaria de la asistencia al <span id="tendenciaModeLabel">plantel</span>`,
  mientras: MIENTRAS,
  alto: 220,
  controles: deQue('modo-tendencia', 'Tendencia de', 'btnTendenciaPlantel', 'btnTendenciaClases'),
});

export const gruposCriticos = tarjeta('dash_grupos_criticos', {
  id: 'gruposChartContainer',
  titulo: 'Grupos con menor asistencia',
  etiqueta: 'Ranking general',
  texto: html`Ranking de grupos con menor asistencia al <span id="gruposModeLabel">plantel</span>`,
  mientras: MIENTRAS,
  alto: 200,
  controles: deQue('modo-grupos', 'Ranking de', 'btnGruposPlantel', 'btnGruposClases'),
});
