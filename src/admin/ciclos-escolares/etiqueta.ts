import type { Tono } from '../../runtime/insignia';
import type { Periodo } from '../comun/datos/periodos';

type Etiqueta = [texto: string, tono?: Extract<Tono, 'ok' | 'info'>];

/** Says what an evaluation period is on this day, also by its dates. One that is on is green, one to come is blue. */
export function etiquetaDe({ estado, inicio, fin }: Pick<Periodo, 'estado' | 'inicio' | 'fin'>, hoy: string): Etiqueta {
  const enSusDias = inicio !== '' && inicio <= hoy && hoy <= fin;
  if (estado === 'ACTIVO' || (enSusDias && estado !== 'CERRADO')) return ['En curso', 'ok'];
  if (estado === 'EN_CAPTURA') return ['En captura', 'ok'];
  if (estado === 'PLANIFICADO' || estado === 'PENDIENTE' || hoy < inicio) return ['Planificado', 'info'];
  return estado === 'CERRADO' ? ['Cerrado'] : [estado || 'Pasado'];
}
