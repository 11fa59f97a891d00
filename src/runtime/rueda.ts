/** The wheel changes a focused number without a word. Who turns it wants the page to go on. */
export function soltarNumeroConLaRueda(): void {
  document.addEventListener(
    'wheel',
    ({ target }) => {
      if (target instanceof HTMLInputElement && target.type === 'number') target.blur();
    },
    { capture: true, passive: true },
  );
}
