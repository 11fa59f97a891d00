// The molecule: where its atoms are and how they drift. Lengths are CSS pixels, speeds are per frame of a 60 Hz screen.
import type { AtomKind } from './paleta';

export interface Atom {
  // In the model
  ox: number;
  oy: number;
  oz: number;
  vx: number;
  vy: number;
  vz: number;
  // Turned by the camera
  rx: number;
  ry: number;
  rz: number;
  // On the screen
  projX: number;
  projY: number;
  scale: number;

  type: AtomKind;
  baseRadius: number;
  /** Of its breathing. */
  phase: number;
  pulseSpeed: number;
}

export interface Size {
  width: number;
  height: number;
}

const DEPTH = 520;
const NARROW = 768;

export const bondDistance = ({ width }: Size): number => (width < NARROW ? 150 : 205);

const within = (limit: number): number => (Math.random() * 2 - 1) * limit;

function randomKind(): AtomKind {
  const draw = Math.random();
  if (draw > 0.88) return 'gold';
  if (draw > 0.55) return 'cyan';
  return draw > 0.35 ? 'cobalt' : 'sapphire';
}

/** Nearly half of the atoms gather in a band at the centre. */
function randomPlace(x: number, y: number): Pick<Atom, 'ox' | 'oy' | 'oz'> {
  if (Math.random() >= 0.45) return { ox: within(x / 2), oy: within(y / 2), oz: within(DEPTH / 2) };
  const angle = Math.random() * 2 * Math.PI;
  return { ox: Math.cos(angle) * Math.random() ** 0.6 * 0.35 * x, oy: within(0.375 * y), oz: within(DEPTH / 2) };
}

export function createMolecularStructure({ width, height }: Size): Atom[] {
  const x = Math.max(0.95 * width, 1100);
  const y = Math.max(0.95 * height, 850);
  return Array.from({ length: width < NARROW ? 38 : 72 }, () => ({
    ...randomPlace(x, y),
    vx: within(0.2),
    vy: within(0.2),
    vz: within(0.15),
    rx: 0,
    ry: 0,
    rz: 0,
    projX: 0,
    projY: 0,
    scale: 1,
    type: randomKind(),
    baseRadius: Math.random() < 0.28 ? 7.5 + Math.random() * 3.5 : 4.2 + Math.random() * 2.5,
    phase: Math.random() * 2 * Math.PI,
    pulseSpeed: 0.02 + Math.random() * 0.025,
  }));
}

export function drift(atom: Atom, { width, height }: Size, frames: number): void {
  atom.ox += atom.vx * frames;
  atom.oy += atom.vy * frames;
  atom.oz += atom.vz * frames;
  if (Math.abs(atom.ox) > 0.55 * width) atom.vx = -atom.vx;
  if (Math.abs(atom.oy) > 0.55 * height) atom.vy = -atom.vy;
  if (Math.abs(atom.oz) > 320) atom.vz = -atom.vz;
  atom.phase += atom.pulseSpeed * frames;
}
