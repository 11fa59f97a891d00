const PASOS: Record<string, number> = { ArrowDown: 1, ArrowUp: -1 };

/** Has arrow keys, pressed in `lugar`, lead through a list's buttons. `abrir` shows the list, if it may be closed. */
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
