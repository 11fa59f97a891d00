// How the drawer opens: when somebody wants it, or by itself, as it was on the page before or for students at risk. Nobody
// is interrupted by that.
import type { Alerta } from '../../runtime/datos/alertas-asistente';
import { porId } from '../../runtime/elementos';
import { esperar } from '../../runtime/esperar';
import { siguienteCuadro } from '../../runtime/inicio/documento';
import { hayQuienTrabaja } from '../../runtime/quien-trabaja';
import { abrir, listo } from './cajon';
import { aconsejar, decir, recordarAbierto } from './charla';
import { delAsistente } from './conversacion';
import { recordar } from './memoria';

export { abrir };

const ENTRE_MIRADAS_MS = 500;
const DURA_EL_COLOR_MS = 8000;

async function abrirEnCalma(): Promise<void> {
  await listo();
  while (!window.TesmorChatAssistant?.isOpen() && hayQuienTrabaja()) await esperar(ENTRE_MIRADAS_MS);
  await abrir({ porSiSolo: true });
}

export async function reabrir(): Promise<void> {
  const pagina = recordar()?.pagina; // opening it writes this one
  await abrirEnCalma();
  aconsejar(pagina);
}

/** Whoever leaves the page before it opens finds them on the next one. */
export async function mostrarAlertas(alertas: Alerta[]): Promise<void> {
  await listo();
  decir(...alertas.map(({ texto }) => delAsistente(texto)));
  if (!window.TesmorChatAssistant?.isOpen()) recordarAbierto(true);
  await siguienteCuadro();
  await abrirEnCalma();
  const { classList } = porId('tesmor-chat-panel').querySelector('.tesmor-chat-header') as HTMLElement;
  const color = alertas.some(({ critica }) => critica) ? 'is-critica' : 'is-alerta';
  classList.add(color);
  setTimeout(() => classList.remove(color), DURA_EL_COLOR_MS);
}
