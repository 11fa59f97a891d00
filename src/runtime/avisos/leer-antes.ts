import { DOBLE_MS } from '../segundo-clic';

const esLetra = ({ key, ctrlKey, altKey, metaKey }: KeyboardEvent) =>
  key.length === 1 && !ctrlKey && !altKey && !metaKey;

/**
 * Has people read a question before their keys answer it: many press Enter twice, or are still typing when it opens. Buttons
 * that do something take neither Enter nor the space bar until half a second has passed without one, or something was typed
 * into the question's own fields. The first letter takes the focus off the buttons: the next space bar presses none. Who
 * has opened the question with mouse or finger may have the other hand on Enter, which is heard at once. The space bar isn't:
 * a laptop's touchpad presses, too, when somebody who types comes near it.
 */
export function leerAntesDeContestar(...respuestas: (HTMLElement | null)[]): void {
  const pregunta = respuestas[0]?.closest<HTMLElement>('[role$="dialog"]');
  const apertura = performance.now();
  let ultima = window._tesmorSinTeclas ? Number.NEGATIVE_INFINITY : apertura;
  const atender = (evento: KeyboardEvent) => {
    const { key, repeat, target, timeStamp } = evento;
    if (key === 'Enter' || key === ' ') {
      const contesta =
        (key === 'Enter' && target instanceof HTMLInputElement) || respuestas.includes(target as HTMLElement);
      const desde = key === ' ' ? Math.max(ultima, apertura) : ultima;
      if (contesta && (repeat || timeStamp - desde <= DOBLE_MS)) evento.preventDefault();
      ultima = timeStamp;
    } else if (target instanceof HTMLButtonElement && esLetra(evento)) pregunta?.focus();
  };
  pregunta?.addEventListener('keydown', atender, true);
  pregunta?.addEventListener('input', () => {
    ultima = Number.NEGATIVE_INFINITY;
  });
}
