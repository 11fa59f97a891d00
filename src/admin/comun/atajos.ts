import { hayDialogoDelKit, isModalOpen } from '../../runtime/dialogos/abierto';
import { dialogosDeLaPagina } from '../../runtime/dialogos/bloqueo';

const hayAlgoAbierto = () => hayDialogoDelKit() || dialogosDeLaPagina().some(isModalOpen);

/** Ctrl+N, on Apple's keyboards Cmd+N, opens the form of a new record. What is open already stays as it is. */
export function alPedirNuevo(abrir: () => unknown): void {
  document.addEventListener('keydown', (evento) => {
    const { ctrlKey, metaKey, shiftKey, key } = evento;
    const pide = (ctrlKey || metaKey) && !shiftKey && key.toLowerCase() === 'n';
    if (!pide || hayAlgoAbierto()) return;
    evento.preventDefault();
    abrir();
  });
}
