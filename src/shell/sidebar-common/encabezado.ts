const PANELES = ['settings', 'notifications'];

const porId = (id: string) => document.getElementById(id);

function atenderPanel(nombre: string) {
  const boton = porId(`${nombre}-button`);
  const panel = porId(`${nombre}-panel`);
  if (!boton || !panel) return;
  boton.addEventListener('click', (evento) => {
    evento.stopPropagation();
    panel.classList.toggle('hidden');
    for (const otro of PANELES) if (otro !== nombre) porId(`${otro}-panel`)?.classList.add('hidden');
  });
  document.addEventListener('click', ({ target }) => {
    if (target instanceof Node && !panel.contains(target) && !boton.contains(target)) panel.classList.add('hidden');
  });
}

function atenderAsistente(boton: HTMLElement) {
  if (boton.dataset.boundSidebarCommon) return;
  boton.dataset.boundSidebarCommon = 'true';
  boton.addEventListener('click', (evento) => {
    evento.preventDefault();
    evento.stopPropagation();
    if (window.openTesmorChatDrawer) window.openTesmorChatDrawer();
    else void window.TesmorChatAssistant?.toggle();
  });
}

/** Answers the header's two panels, of which one at a time is open, and its assistant button. */
export function initializeHeaderPanels(): void {
  PANELES.forEach(atenderPanel);
  const asistente = porId('header-chat-btn');
  if (asistente) atenderAsistente(asistente);
}
