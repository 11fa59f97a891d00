import { CON_ASISTENTES } from '../../runtime/ajustes';
import { hacerLugar, sinAsistente } from './al-lado';

const RECORRIDOS = '/js/tesmor-tour.js';
const ASISTENTE = '/js/tesmor-chat-assistant.js';

/** Brings a script, which runs after the frame's: it borrows from them. */
function traer(src: string, onerror: () => void = () => {}): void {
  if (CON_ASISTENTES && !document.querySelector(`script[src="${src}"]`))
    document.body.append(Object.assign(document.createElement('script'), { src, async: false, onerror }));
}

/** Loads the assistant at once and without the tours: students have none. */
export function cargarSoloAsistente(): void {
  if (!window._tesmorChatAssistantStarted) traer(ASISTENTE, () => hacerLugar(false));
  window._tesmorChatAssistantStarted = true;
}

/** Loads the assistant and the tours once the page has nothing better to do, or at once when somebody asks for them. */
export function cargarAsistente(forceImmediate = false): void {
  if (['/', '/index.html'].includes(location.pathname)) return;
  const cargar = () => {
    if (window._tesmorChatAssistantStarted) return;
    traer(RECORRIDOS);
    if (forceImmediate || !sinAsistente()) cargarSoloAsistente();
  };
  if (forceImmediate) cargar();
  else if ('requestIdleCallback' in window) requestIdleCallback(cargar, { timeout: 3500 });
  else setTimeout(cargar, 2500);
}
