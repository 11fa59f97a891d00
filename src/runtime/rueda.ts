/** Keeps the wheel from changing a focused number without a word: who turns it wants the page to go on. */
export function soltarNumeroConLaRueda(): void {
  document.addEventListener(
    'wheel',
    ({ target }) => {
      if (target instanceof HTMLInputElement && target.type === 'number') target.blur();
    },
    { capture: true, passive: true },
  );
}
