import { ABIERTO_POR_OTROS, hayDialogo } from '../../runtime/dialogos/abierto';

const ENCIMA = `:is(${ABIERTO_POR_OTROS}):not(#tesmor-chat-panel)`;

/** Escape closes what lies on top: what the page shows in front of the drawer is first, and is gone by the time we hear. */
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
