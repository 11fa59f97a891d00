import type { Color } from './tipos';

const VARIABLES: Record<string, string> = {
  ok: '--color-ok',
  warn: '--color-chart-4',
  bad: '--color-bad',
  resto: '--color-line',
};

const enTema = (color: Color, variable: (nombre: string) => string): string =>
  typeof color === 'string' && color.startsWith('#') ? color : variable(VARIABLES[color] ?? `--color-chart-${color}`);

export const enHojaDeEstilo = (color: Color): string => enTema(color, (nombre) => `var(${nombre})`);

/** Gives a colour that the server wrote, if it is one: it becomes part of a style. */
export const colorDelServidor = (escrito: string): Color | undefined =>
  /^#[\da-f]{3,8}$/i.test(escrito) ? (escrito as Color) : undefined;

/** Gives the colour of a series or slice; without one of its own, the theme's, in their order. */
export const colorDe = ({ color }: { color?: Color }, lugar: number): Color => color ?? (((lugar % 5) + 1) as Color);

/** Whether a series is hatched or dashed: each second one is, so that they differ on grey paper too. */
export const llevaTrama = (color: Color, lugar: number): boolean => lugar % 2 === 1 && color !== 'resto';

/** Strokes of lines, in their order: whole, dashed, dotted. */
const TRAZOS = [[], [7, 4], [2, 4]];

export const trazoDe = (lugar: number): number[] => TRAZOS[lugar % TRAZOS.length] ?? [];

export interface Tema {
  letra: string;
  tinta: string;
  tintaSuave: string;
  linea: string;
  fondo: string;
  de: (color: Color) => string;
  suave: (color: Color) => string;
  relleno: (color: Color, lugar: number) => string | CanvasPattern;
}

const LADO = 8;

/** Gives the colours that hold where the chart stands, light or dark. */
export function temaEn(lugar: Element): Tema {
  const estilo = getComputedStyle(lugar);
  const variable = (nombre: string) => estilo.getPropertyValue(nombre).trim();
  const lienzo = document.createElement('canvas');
  lienzo.width = LADO;
  lienzo.height = LADO;
  const pincel = lienzo.getContext('2d');
  const fondo = variable('--color-surface');
  const de = (color: Color) => enTema(color, variable);
  return {
    letra: estilo.fontFamily,
    tinta: variable('--color-ink'),
    tintaSuave: variable('--color-ink-2'),
    linea: variable('--color-line'),
    fondo,
    de,
    suave(color) {
      if (!pincel) return 'transparent';
      pincel.fillStyle = de(color);
      return `${pincel.fillStyle}22`; // the browser gives back six digits, whatever was written
    },
    relleno(color, lugar) {
      if (!pincel || !llevaTrama(color, lugar)) return de(color);
      pincel.fillStyle = de(color);
      pincel.fillRect(0, 0, LADO, LADO);
      pincel.strokeStyle = fondo;
      pincel.lineWidth = 2;
      pincel.beginPath();
      for (const desde of [-LADO, 0, LADO]) {
        pincel.moveTo(desde - 1, LADO + 1);
        pincel.lineTo(desde + LADO + 1, -1);
      }
      pincel.stroke();
      return pincel.createPattern(lienzo, 'repeat') ?? de(color);
    },
  };
}
