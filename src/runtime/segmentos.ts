import { porId } from './elementos';

/** Has a press choose one of the group's buttons. `alElegir` hears of it also when it was chosen already. */
export function escucharSegmentos(id: string, alElegir: (valor: string, elegido: HTMLElement) => unknown): void {
  const grupo = porId(id);
  grupo.addEventListener('click', ({ target }) => {
    const elegido = target instanceof Element ? target.closest('button') : null;
    if (!elegido) return;
    for (const uno of grupo.querySelectorAll('button')) uno.setAttribute('aria-pressed', String(uno === elegido));
    alElegir(elegido.value, elegido);
  });
}
