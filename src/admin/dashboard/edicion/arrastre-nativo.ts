import { claveDe } from '../tablero/lienzo';

/** Lets cards be dragged without the kit: one whose handle is dropped on another's takes the place before that card. */
export function prepararArrastreNativo(tarjetas: HTMLElement[], alMover: () => unknown): void {
  for (const tarjeta of tarjetas) {
    const asa = tarjeta.querySelector<HTMLElement>('.card-drag-handle') ?? tarjeta;
    asa.draggable = true;
    asa.addEventListener('dragstart', ({ dataTransfer }) => {
      dataTransfer?.setData('text/plain', claveDe(tarjeta));
      tarjeta.classList.add('is-picked');
    });
    asa.addEventListener('dragend', () => tarjeta.classList.remove('is-picked'));
    asa.addEventListener('dragover', (evento) => evento.preventDefault());
    asa.addEventListener('drop', (evento) => {
      evento.preventDefault();
      const traida = tarjetas.find((una) => claveDe(una) === evento.dataTransfer?.getData('text/plain'));
      if (!traida || traida === tarjeta) return;
      tarjeta.before(traida);
      alMover();
    });
  }
}
