// A press that comes down on a row that takes none yet: it reaches nobody, and the teacher reads so.
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { seAsienta } from '../../../runtime/listas/mano';
import { iluminarFila } from './lista';
import { esSegundaMitad } from './mano';
import { quienEstabaEn } from './mirada';

type Punto = Pick<MouseEvent, 'clientX' | 'clientY'>;

const bajoElDedo = ({ clientX, clientY }: Punto, elementos: Iterable<HTMLElement>) =>
  [...elementos].find((elemento) => {
    const { left, right, top, bottom } = elemento.getBoundingClientRect();
    return left <= clientX && clientX < right && top <= clientY && clientY < bottom;
  });

function marcaQueQueria({ clientX, clientY }: Punto, estaAhora: HTMLElement) {
  const { fila, top } = quienEstabaEn(clientY) ?? { fila: estaAhora, top: estaAhora.getBoundingClientRect().top };
  const enSuFila = { clientX, clientY: clientY - top + fila.getBoundingClientRect().top };
  return bajoElDedo(enSuFila, fila.querySelectorAll<HTMLElement>('[aria-pressed]'));
}

export function atenderToquesEnVano(lista: HTMLElement): void {
  /** What took no press when the finger came down. It may be free when the finger lifts, or taps once more. */
  let fila: HTMLElement | undefined;
  /** The mark that she meant. His row may have moved since her eyes chose it. */
  let marca: HTMLElement | undefined;
  const bajar = (evento: MouseEvent) => {
    if (fila && esSegundaMitad()) return;
    fila = bajoElDedo(evento, [...lista.querySelectorAll<HTMLElement>('.alumno-row')].filter(seAsienta));
    marca = fila && marcaQueQueria(evento, fila);
  };
  const levantar = (evento: MouseEvent) => {
    if (!fila || !evento.detail) return; // keys press without a finger
    evento.preventDefault();
    evento.stopImmediatePropagation();
    // After a double tap she would mark the next one. Where a file or a menu was to open, she sees that none does.
    if (evento.type !== 'click' || !marca || esSegundaMitad()) return;
    void iluminarFila(marca.closest<HTMLElement>('.alumno-row')?.dataset.id ?? '');
    mostrarNotificacion('Esa marca no se puso. Tócala otra vez.', 'warning');
  };
  lista.addEventListener('pointerdown', bajar, true);
  for (const tipo of ['mousedown', 'click'] as const) lista.addEventListener(tipo, levantar, true);
}
