import { ABIERTO_POR_OTROS, hayDialogo } from '../../runtime/dialogos/abierto';

const ENCIMA = `:is(${ABIERTO_POR_OTROS}):not(#tesmor-chat-panel)`;

/** Closes the drawer at Escape. What lies in front of it closes first, and is gone by the time we hear of the key. */
export function cerrarConEscape(cerrar: () => void): void {
  let hayAlgoEncima = false;
  const mirar = () => {
    hayAlgoEncima = hayDialogo() || document.querySelector(ENCIMA) !== null;
  };
  addEventListener('keydown', ({ key }) => key === 'Escape' && mirar(), true);
  document.addEventListener('keydown', (evento) => {
    if (evento.key !== 'Escape' || evento.defaultPrevented || hayAlgoEncima) return;
    if (!window.TesmorChatAssistant?.isOpen()) return;
    evento.preventDefault();
    cerrar();
  });
}
