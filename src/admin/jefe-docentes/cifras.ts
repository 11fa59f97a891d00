import { escribir, porId } from '../../runtime/elementos';
import { type CifrasDocentes, contarClasesEnCurso, pedirCifrasDocentes } from '../comun/datos/jefatura';

/** Gives the roll calls that should have been made today, those that were, and their share in per cent. */
export function cumplimientoDe({ activos, clasesHoy, incidencias }: CifrasDocentes) {
  const esperados = clasesHoy || activos;
  const hechos = Math.max(0, esperados - incidencias);
  return { esperados, hechos, porcentaje: esperados ? Math.round((100 * hechos) / esperados) : 100 };
}

async function ponerCifras() {
  const cifras = await pedirCifrasDocentes();
  const { esperados, hechos, porcentaje } = cumplimientoDe(cifras);
  escribir('stat-docentes-activos', cifras.activos);
  escribir('stat-docentes-detalle', `${cifras.activos} activos en el ciclo escolar`);
  escribir('stat-pases-pct', `${porcentaje}%`);
  escribir('stat-pases-cuenta', `${hechos} / ${esperados}`);
  porId('stat-pases-barra').style.width = `${porcentaje}%`;
  escribir('stat-incidencias', cifras.incidencias);
}

/** Loads the day's figures. One whose request fails stays as it was: unknown is not "100%". */
export async function cargarMetricas(): Promise<void> {
  const partes = [ponerCifras(), contarClasesEnCurso().then((cuantas) => escribir('stat-clases-curso', cuantas))];
  for (const parte of await Promise.allSettled(partes))
    if (parte.status === 'rejected') console.warn('[JefeDocentes] Error consultando métricas:', parte.reason);
  if (porId('stat-docentes-activos').textContent === '--')
    escribir('stat-docentes-detalle', 'Sin datos de la plantilla');
}
