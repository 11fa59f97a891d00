import { porId } from '../../runtime/elementos';
import { avisarEnBotones } from '../comun/botones';
import { guardarPorDecir, porDecir } from '../comun/por-decir';
import { decir } from './charla';
import { delAsistente } from './conversacion';

const DURA_EL_COLOR_MS = 8000;

/** Tells all alerts that wait, once the drawer is open. Its header has their colour for a while. */
export function decirAlertas(): void {
  const alertas = porDecir();
  avisarEnBotones(false);
  if (!alertas.length) return;
  guardarPorDecir([]);
  decir(...alertas.map(({ texto }) => delAsistente(texto)));
  const { classList } = porId('tesmor-chat-panel').querySelector('.tesmor-chat-header') as HTMLElement;
  const color = alertas.some(({ critica }) => critica) ? 'is-critica' : 'is-alerta';
  classList.add(color);
  setTimeout(() => classList.remove(color), DURA_EL_COLOR_MS);
}
