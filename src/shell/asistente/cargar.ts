import { CON_ASISTENTES } from '../../runtime/ajustes';

const RECORRIDOS = { href: '/css/tesmor-tour.css', src: '/js/tesmor-tour.js' };
const ASISTENTE = { href: '/css/chat-assistant.css', src: '/js/tesmor-chat-assistant.js' };

const crear = <E extends HTMLElement>(elemento: E, propiedades: Partial<E>) => Object.assign(elemento, propiedades);

function cargar(...modulos: { href: string; src: string }[]): void {
  if (!CON_ASISTENTES || window._tesmorChatAssistantStarted) return;
  window._tesmorChatAssistantStarted = true;
  for (const { href, src } of modulos) {
    document.head.append(crear(document.createElement('link'), { rel: 'stylesheet', href }));
    document.body.append(crear(document.createElement('script'), { src, defer: true }));
  }
}

/** Loads the assistant at once and without the tours: students have none. */
export const loadAlumnoChatAssistant = () => cargar(ASISTENTE);

const cargarTodo = () => cargar(RECORRIDOS, ASISTENTE);

/** Loads the assistant and the tours once the page has nothing better to do, or at once when somebody asks for them. */
export function loadChatAssistant(forceImmediate = false): void {
  if (['/', '/index.html'].includes(location.pathname)) return;
  if (forceImmediate) cargarTodo();
  else if ('requestIdleCallback' in window) requestIdleCallback(cargarTodo, { timeout: 3500 });
  else setTimeout(cargarTodo, 2500);
}
