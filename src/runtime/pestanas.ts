const PASOS: Record<string, (desde: number, cuantas: number) => number> = {
  ArrowLeft: (desde, cuantas) => (desde + cuantas - 1) % cuantas,
  ArrowRight: (desde, cuantas) => (desde + 1) % cuantas,
  Home: () => 0,
  End: (_, cuantas) => cuantas - 1,
};

const pestanaEn = ({ target }: Event) =>
  target instanceof Element ? target.closest<HTMLElement>('[role="tablist"] [role="tab"][aria-controls]') : null;

const hermanas = (pestana: Element) => [
  ...(pestana.closest('[role="tablist"]')?.querySelectorAll<HTMLElement>('[role="tab"]') ?? []),
];

/** Opens the panel of this tab, and closes the others of its row, without an event. */
export function mostrarPestana(elegida: HTMLElement): void {
  for (const pestana of hermanas(elegida)) {
    const esta = pestana === elegida;
    pestana.ariaSelected = String(esta);
    pestana.tabIndex = esta ? 0 : -1;
    document.getElementById(pestana.getAttribute('aria-controls') ?? '')?.classList.toggle('hidden', !esta);
  }
}

/** Shows the tab that a link names, without an event: `?tab=cajas` that of the button `ver-cajas`. Gives its name. */
export function mostrarPestanaPedida(): string {
  const pedida = new URLSearchParams(location.search).get('tab') ?? '';
  const pestana = document.getElementById(`ver-${pedida}`);
  if (pestana) mostrarPestana(pestana);
  return pedida;
}

/** Opens a tab by its panel's id, as a press does: listeners for that hear of it, too. */
export const abrirPestana = (panel: string): void =>
  document.querySelector<HTMLElement>(`[role="tab"][aria-controls="${panel}"]`)?.click();

/** Answers to the tabs of the whole page, also those drawn later: a press opens one, arrows lead to the next. */
export function escucharPestanas(): void {
  document.addEventListener('click', (evento) => {
    const pestana = pestanaEn(evento);
    if (pestana) mostrarPestana(pestana);
  });
  document.addEventListener('keydown', (evento) => {
    const pestana = pestanaEn(evento);
    const paso = PASOS[evento.key];
    if (!pestana || !paso) return;
    evento.preventDefault();
    const todas = hermanas(pestana).filter(({ style }) => style.display !== 'none'); // permissions hide some
    const siguiente = todas[paso(todas.indexOf(pestana), todas.length)];
    siguiente?.focus();
    siguiente?.click();
  });
}
