const PASOS: Record<string, number> = { ArrowDown: 1, ArrowUp: -1 };

/** The arrow keys, pressed in `lugar`, lead through the buttons of a list. `abrir` shows it first, where it may be closed. */
export function recorrerConFlechas(lugar: HTMLElement, lista: HTMLElement, abrir?: () => void): void {
  lugar.addEventListener('keydown', (evento) => {
    const paso = PASOS[evento.key];
    if (!paso) return;
    evento.preventDefault();
    abrir?.();
    const opciones = [...lista.querySelectorAll('button')];
    const ahora = opciones.indexOf(document.activeElement as HTMLButtonElement);
    opciones[Math.min(Math.max(ahora + paso, 0), opciones.length - 1)]?.focus();
  });
}
