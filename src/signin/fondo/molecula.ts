// Places the molecule's atoms and lets them drift. Lengths are CSS pixels, speeds are per frame of a 60 Hz screen.
import type { ClaseDeAtomo } from './paleta';

export interface Atomo {
  // Place in the model
  ox: number;
  oy: number;
  oz: number;
  vx: number;
  vy: number;
  vz: number;
  // Place after the camera has turned it
  rx: number;
  ry: number;
  rz: number;
  // Place on the screen
  projX: number;
  projY: number;
  scale: number;

  type: ClaseDeAtomo;
  baseRadius: number;
  /** The phase of its growing and shrinking. */
  phase: number;
  pulseSpeed: number;
}

export interface Tamano {
  width: number;
  height: number;
}

const PROFUNDIDAD = 520;
const ANGOSTA = 768;

export const alcanceDeEnlace = ({ width }: Tamano): number => (width < ANGOSTA ? 150 : 205);

const alAzar = (limite: number): number => (Math.random() * 2 - 1) * limite;

function claseAlAzar(): ClaseDeAtomo {
  const sorteo = Math.random();
  if (sorteo > 0.88) return 'gold';
  if (sorteo > 0.55) return 'cyan';
  return sorteo > 0.35 ? 'cobalt' : 'sapphire';
}

/** Gives an atom a place at random. Nearly half of them gather in a band at the centre. */
function lugarAlAzar(x: number, y: number): Pick<Atomo, 'ox' | 'oy' | 'oz'> {
  if (Math.random() >= 0.45) return { ox: alAzar(x / 2), oy: alAzar(y / 2), oz: alAzar(PROFUNDIDAD / 2) };
  const angulo = Math.random() * 2 * Math.PI;
  return { ox: Math.cos(angulo) * Math.random() ** 0.6 * 0.35 * x, oy: alAzar(0.375 * y), oz: alAzar(PROFUNDIDAD / 2) };
}

export function crearMolecula({ width, height }: Tamano): Atomo[] {
  const x = Math.max(0.95 * width, 1100);
  const y = Math.max(0.95 * height, 850);
  return Array.from({ length: width < ANGOSTA ? 38 : 72 }, () => ({
    ...lugarAlAzar(x, y),
    vx: alAzar(0.2),
    vy: alAzar(0.2),
    vz: alAzar(0.15),
    rx: 0,
    ry: 0,
    rz: 0,
    projX: 0,
    projY: 0,
    scale: 1,
    type: claseAlAzar(),
    baseRadius: Math.random() < 0.28 ? 7.5 + Math.random() * 3.5 : 4.2 + Math.random() * 2.5,
    phase: Math.random() * 2 * Math.PI,
    pulseSpeed: 0.02 + Math.random() * 0.025,
  }));
}

export function derivar(atomo: Atomo, { width, height }: Tamano, cuadros: number): void {
  atomo.ox += atomo.vx * cuadros;
  atomo.oy += atomo.vy * cuadros;
  atomo.oz += atomo.vz * cuadros;
  if (Math.abs(atomo.ox) > 0.55 * width) atomo.vx = -atomo.vx;
  if (Math.abs(atomo.oy) > 0.55 * height) atomo.vy = -atomo.vy;
  if (Math.abs(atomo.oz) > 320) atomo.vz = -atomo.vz;
  atomo.phase += atomo.pulseSpeed * cuadros;
}
