// Marks are typed in one go, the eyes on the paper: what ends one leads to the next student's, as in a spreadsheet.
import { cederAlEscribir } from '../../../runtime/formulario/ceder-al-escribir';

/** Keys that lead to another student's mark, and how much further down it stands. */
const PASOS: Record<string, number> = { Enter: 1, Tab: 1, ArrowDown: 1, ArrowUp: -1 };

const esNota = (lugar: EventTarget | null): lugar is HTMLInputElement =>
  lugar instanceof HTMLInputElement && lugar.matches('.campo-nota');

/** Past the first and the last mark Tab goes its own way; the other keys stay, for a second mark to replace the first. */
function otraNota({ key, shiftKey }: KeyboardEvent, nota: HTMLInputElement, lugar: HTMLElement) {
  const paso = key === 'Tab' && shiftKey ? -1 : PASOS[key];
  if (!paso) return undefined;
  const notas = [...lugar.querySelectorAll<HTMLInputElement>('.campo-nota')];
  return notas[notas.indexOf(nota) + paso] ?? (key === 'Tab' ? undefined : nota);
}

/** Gives the student's control beside the mark, or what opens it, once the cursor can't go further that way. */
function controlAlLado({ key, repeat }: KeyboardEvent, nota: HTMLInputElement) {
  const aLaDerecha = key === 'ArrowRight' && nota.selectionStart === nota.value.length;
  const aLaIzquierda = key === 'ArrowLeft' && nota.selectionEnd === 0;
  if (repeat || !(aLaDerecha || aLaIzquierda)) return undefined;
  const controles = [
    ...(nota.closest('tr, li')?.querySelectorAll<HTMLElement>('input, [aria-expanded="false"]') ?? []),
  ];
  return controles[controles.indexOf(nota) + (aLaDerecha ? 1 : -1)];
}

/** Has the keys lead through the marks in `lugar`, and typing replace the one that somebody gets to. */
export function atenderTeclasDeNotas(lugar: HTMLElement): void {
  cederAlEscribir(lugar, esNota);
  lugar.addEventListener('keydown', (evento) => {
    const { target: nota, ctrlKey, altKey, metaKey } = evento;
    if (!esNota(nota) || ctrlKey || altKey || metaKey) return;
    const destino = otraNota(evento, nota, lugar) ?? controlAlLado(evento, nota);
    if (!destino) return;
    evento.preventDefault();
    if (destino === nota) nota.select();
    else if (destino.matches('button')) destino.click();
    else {
      destino.focus();
      destino.scrollIntoView({ block: 'nearest' }); // Safari leaves it out of view
    }
  });
}
