const ESTILOS = ['/css/tesmor-tour.css', '/css/chat-assistant.css'];
const SCRIPTS = ['/js/tesmor-tour.js', '/js/tesmor-chat-assistant.js'];

const crear = <E extends HTMLElement>(elemento: E, propiedades: Partial<E>) => Object.assign(elemento, propiedades);

function cargar(): void {
  if (window._tesmorChatAssistantStarted) return;
  window._tesmorChatAssistantStarted = true;
  for (const href of ESTILOS) document.head.append(crear(document.createElement('link'), { rel: 'stylesheet', href }));
  for (const src of SCRIPTS) document.body.append(crear(document.createElement('script'), { src, defer: true }));
}

/** Loads the assistant and the tours once the page has nothing better to do, or at once when somebody asks for them. */
export function loadChatAssistant(forceImmediate = false): void {
  if (['/', '/index.html'].includes(location.pathname)) return;
  if (forceImmediate) cargar();
  else if ('requestIdleCallback' in window) requestIdleCallback(cargar, { timeout: 3500 });
  else setTimeout(cargar, 2500);
}
