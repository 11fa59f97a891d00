// Counts the clicks of fingers, since iPhones call each of them the first, and Android those after half a second.

/** Where and when somebody came down. Some iPhones tell the times of clicks by another clock. */
interface Pulsacion extends Pick<PointerEvent, 'timeStamp' | 'clientX' | 'clientY'> {
  /** What its click is: 1 for a first one, 2 for one that goes with it. The browser counts the mouse's. */
  cuenta?: number | undefined;
}

/** How soon after the first time, and how near to it, a finger comes down for the second click. */
const SEGUNDA = { ms: 700, px: 24 };
/** How soon after the last time a hasty finger comes down once more. */
const OTRA_MS = 500;

/** Has `detail` tell the clicks that go with a first one. Who goes on pressing more slowly is heard again. */
export function contarToques(): void {
  /** The last one may scroll, and click nothing. */
  let ultima: Pulsacion = { timeStamp: Number.NEGATIVE_INFINITY, clientX: 0, clientY: 0 };
  let ultimoClic = ultima;
  let primerClic = ultima;

  const vaConElPrimero = ({ timeStamp, clientX, clientY }: PointerEvent) =>
    Math.hypot(clientX - primerClic.clientX, clientY - primerClic.clientY) <= SEGUNDA.px &&
    (timeStamp <= primerClic.timeStamp + SEGUNDA.ms || timeStamp <= ultimoClic.timeStamp + OTRA_MS);

  const bajar = (evento: PointerEvent) => {
    const { pointerType, timeStamp, clientX, clientY } = evento;
    const cuenta = vaConElPrimero(evento) ? 2 : 1;
    ultima = { timeStamp, clientX, clientY, cuenta: pointerType === 'mouse' ? undefined : cuenta };
  };
  const contar = (evento: MouseEvent) => {
    if (!evento.detail) return; // by no hand
    const { cuenta } = ultima;
    if (cuenta) Object.defineProperty(evento, 'detail', { value: cuenta });
    if (evento.type !== 'click') return;
    ultimoClic = ultima;
    if (cuenta !== 2) primerClic = ultima;
  };
  addEventListener('pointerdown', bajar, true);
  for (const tipo of ['mousedown', 'click'] as const) addEventListener(tipo, contar, true);
}
