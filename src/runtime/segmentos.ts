import { porId } from './elementos';

/** A press chooses one of the group's buttons and hands over its value and itself, also when it was chosen already. */
export function escucharSegmentos(id: string, alElegir: (valor: string, elegido: HTMLElement) => unknown): void {
  const grupo = porId(id);
  grupo.addEventListener('click', ({ target }) => {
    const elegido = target instanceof Element ? target.closest('button') : null;
    if (!elegido) return;
    for (const uno of grupo.querySelectorAll('button')) uno.setAttribute('aria-pressed', String(uno === elegido));
    alElegir(elegido.value, elegido);
  });
}
