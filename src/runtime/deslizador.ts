const esDeslizador = (lugar: EventTarget | null): lugar is HTMLInputElement =>
  lugar instanceof HTMLInputElement && lugar.type === 'range';

/** Gives a slider its value back where the finger that came down on it has scrolled the page. */
export function devolverDeslizadorAlDesplazar(): void {
  let antes = '';
  const anotar = ({ target }: Event) => {
    if (esDeslizador(target)) antes = target.value;
  };
  const devolver = ({ target }: Event) => {
    if (!esDeslizador(target)) return;
    target.value = antes;
    target.dispatchEvent(new Event('input', { bubbles: true }));
  };
  document.addEventListener('pointerdown', anotar, true);
  document.addEventListener('pointercancel', devolver, true);
}
