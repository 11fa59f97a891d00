const ANCHOS = ['max-w-7xl', 'max-w-6xl', 'max-w-5xl', 'max-w-4xl', 'max-w-3xl', 'max-w-2xl'];
const LIMITES = [...ANCHOS, 'mx-auto'];
const DIALOGOS = '.fixed, [role="dialog"], .modal, .modal-overlay, .modal-backdrop, .swal2-container';
const CAPAS = 3;

function profundidad(elemento: Element, principal: Element): number {
  let capas = 0;
  for (let actual: Element | null = elemento; actual && actual !== principal && capas <= CAPAS; capas++)
    actual = actual.parentElement;
  return capas;
}

/** Widens the content: its outer containers lose their limits, dialogs and deeper columns keep theirs. */
export function quitarLimitesDeAncho(principal: Element): void {
  principal.classList.remove(...LIMITES);
  for (const elemento of principal.querySelectorAll(ANCHOS.map((ancho) => `.${ancho}`).join())) {
    if (!elemento.closest(DIALOGOS) && profundidad(elemento, principal) <= CAPAS) elemento.classList.remove(...LIMITES);
  }
}
