// Works out where frame and card of a step stand, in the pixels of the window.

interface Medidas {
  width: number;
  height: number;
}

export interface Caja extends Medidas {
  top: number;
  left: number;
}

type Lado = 'bottom' | 'top' | 'right' | 'left';

interface Lugar {
  top: number;
  left: number;
  /** Side of the target on which the card stands. Without one it has no arrow. */
  lado?: Lado;
  /** Distance of the arrow along the card's edge. */
  flecha?: number;
}

const MARGEN = 16;
const AIRE = 8;
const ORILLA = 50;
const ANCHO_DE_TELEFONO = 640;

/** Keeps a value between the margin and `tope`; where they cross, the margin counts. */
const entre = (valor: number, tope: number) => Math.max(MARGEN, Math.min(tope, valor));

const enTelefono = ({ width }: Medidas) => width <= ANCHO_DE_TELEFONO;

/** Gives how much can be seen of a target beside its card. */
const altoLibre = (tarjeta: Medidas, ventana: Medidas) => ventana.height - ORILLA - tarjeta.height - 3 * MARGEN;

/** Tells where a target has to be scrolled to, if it must: one that the card would half cover, to its beginning. */
export function porDesplazar(
  { top, left, width, height }: Caja,
  tarjeta: Medidas,
  ventana: Medidas,
): 'start' | 'center' | undefined {
  const libre = altoLibre(tarjeta, ventana);
  const bajo = top + Math.min(height, libre);
  const seVe = top >= ORILLA && bajo <= ventana.height - ORILLA && left >= 0 && left + width <= ventana.width;
  if (seVe) return undefined;
  const cabeEnMedio = (ventana.height + height) / 2 < ORILLA + libre;
  return height > libre || (enTelefono(ventana) && !cabeEnMedio) ? 'start' : 'center';
}

/** Gives what the frame surrounds: of a high target as much as leaves room for the card. */
export function loQueSeEnmarca(objetivo: Caja, tarjeta: Medidas, ventana: Medidas): Caja {
  const libre = altoLibre(tarjeta, ventana);
  if (objetivo.height <= libre) return objetivo;
  const { left, width } = objetivo;
  const top = Math.max(objetivo.top, ORILLA);
  return { top, left, width, height: Math.max(0, Math.min(objetivo.top + objetivo.height - top, libre)) };
}

export const marcoDe = ({ top, left, width, height }: Caja): Caja => ({
  top: Math.max(0, top - AIRE),
  left: Math.max(0, left - AIRE),
  width: width + 2 * AIRE,
  height: height + 2 * AIRE,
});

/** Gives the shape of the window with a hole in this place. */
export const conHueco = ({ top, left, width, height }: Caja): string =>
  `path(evenodd, "M0 0H9999V9999H0ZM${left} ${top}h${width}v${height}h${-width}Z")`;

/** Puts a phone's card at the foot of the screen, or at the head where it would cover the target. */
function enLaOrilla(objetivo: Caja | undefined, { width, height }: Medidas, ventana: Medidas): Lugar {
  const alPie = ventana.height - height - MARGEN;
  const tapa = objetivo && objetivo.top + objetivo.height > alPie - AIRE && objetivo.top > height + MARGEN + AIRE;
  return { top: tapa ? MARGEN : alPie, left: (ventana.width - width) / 2 };
}

/** Puts the card beside its target: on the side that the step prefers, or where there is room. */
export function colocarTarjeta(
  objetivo: Caja | undefined,
  preferido: string,
  tarjeta: Medidas,
  ventana: Medidas,
): Lugar {
  if (enTelefono(ventana)) return enLaOrilla(objetivo, tarjeta, ventana);
  if (!objetivo) return { top: ventana.height / 2 - 120, left: Math.max(MARGEN, ventana.width / 2 - 180) };

  const { top, left } = objetivo;
  const [derecha, bajo] = [left + objetivo.width, top + objetivo.height];
  const [medioX, medioY] = [left + objetivo.width / 2, top + objetivo.height / 2];
  const [centradoX, centradoY] = [medioX - tarjeta.width / 2, medioY - tarjeta.height / 2];
  const debajo = bajo + MARGEN;
  const encima = top - tarjeta.height - MARGEN;
  const cabeDebajo = debajo + tarjeta.height < ventana.height;
  const LADOS: Record<string, [cabe: boolean, lugar: { lado: Lado; top: number; left: number }]> = {
    bottom: [cabeDebajo, { lado: 'bottom', top: debajo, left: centradoX }],
    top: [encima > 0, { lado: 'top', top: encima, left: centradoX }],
    right: [
      derecha + tarjeta.width + MARGEN < ventana.width,
      { lado: 'right', top: centradoY, left: derecha + MARGEN },
    ],
    left: [left - tarjeta.width - MARGEN > 0, { lado: 'left', top: centradoY, left: left - tarjeta.width - MARGEN }],
  };
  const [cabe, elegido] = LADOS[preferido] ?? [];
  const lugar =
    (cabe && elegido) ||
    (cabeDebajo ? { lado: 'bottom' as const, top: debajo, left } : { lado: 'top' as const, top: encima, left });

  const sujeto = {
    top: entre(lugar.top, ventana.height - tarjeta.height - MARGEN),
    left: entre(lugar.left, ventana.width - tarjeta.width - MARGEN),
  };
  const flecha =
    lugar.lado === 'bottom' || lugar.lado === 'top'
      ? entre(medioX - sujeto.left, tarjeta.width - 28)
      : entre(medioY - sujeto.top, tarjeta.height - 28);
  return { ...sujeto, lado: lugar.lado, flecha };
}
