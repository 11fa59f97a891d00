import { porId } from '../../runtime/elementos';
import { type CifrasDePlantel, pedirCifrasDePlantel } from '../comun/datos/reportes';
import { CIFRAS_DE_PLANTEL, escribirCifras } from './cifras';
import type { Tablero } from './tablero';

export const plantel: Tablero<CifrasDePlantel> = {
  modo: 'plantel',
  mientras: 'Consultando estadísticas del plantel...',
  siFalla: 'Error al cargar datos del plantel',
  series: ['tendencia', 'comparativa', 'metodo', 'llegada', 'semanal'],
  lugarDelRanking: 'ranking-faltas-body',
  pedirCifras: pedirCifrasDePlantel,
  ponerCifras(cifras) {
    escribirCifras(CIFRAS_DE_PLANTEL, cifras);
    porId('circle-asistencia-plantel').style.setProperty('--lleno', String(cifras?.porcentaje ?? 0));
  },
};
