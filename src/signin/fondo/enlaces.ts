// The bonds between atoms that are near each other, and the lights that run along them.
import type { Atom } from './molecula';
import { PALETTE } from './paleta';

export interface Bond {
  a1: Atom;
  a2: Atom;
  dist: number;
  avgZ: number;
  scale: number;
}

export interface Pulse {
  a1: Atom;
  a2: Atom;
  /** From 0 at the first atom to 1 at the second. */
  progress: number;
  speed: number;
  color: string;
}

const MOST_PULSES = 16;

export function createBonds() {
  const pool: Bond[] = []; // hundreds are found in every frame: their records are used again
  const bonds: Bond[] = [];
  let pulses: Pulse[] = [];

  function add(a1: Atom, a2: Atom, dist: number): void {
    const avgZ = (a1.rz + a2.rz) / 2;
    const scale = (a1.scale + a2.scale) / 2;
    const used = pool[bonds.length];
    const bond = used ?? { a1, a2, dist, avgZ, scale };
    if (used) {
      used.a1 = a1;
      used.a2 = a2;
      used.dist = dist;
      used.avgZ = avgZ;
      used.scale = scale;
    } else pool.push(bond);
    bonds.push(bond);
  }

  function triggerBondPulse({ a1, a2 }: Bond): void {
    if (pulses.length >= MOST_PULSES) return;
    const color = PALETTE[[a1.type, a2.type].includes('gold') ? 'gold' : 'cyan'].mid;
    pulses.push({ a1, a2, progress: 0, speed: 0.016 + Math.random() * 0.022, color });
  }

  return {
    bonds,
    pulses: (): readonly Pulse[] => pulses,

    find(atoms: Atom[], reach: number): void {
      bonds.length = 0;
      for (const a1 of atoms)
        for (const a2 of atoms) {
          if (a1 === a2) break; // every pair once
          const [x, y, z] = [a1.rx - a2.rx, a1.ry - a2.ry, a1.rz - a2.rz];
          const dist = Math.sqrt(x * x + y * y + z * z);
          if (dist < reach) add(a1, a2, dist);
        }
    },

    runPulses(frames: number): void {
      for (const bond of bonds) if (Math.random() < 0.0005 * frames) triggerBondPulse(bond);
      for (const pulse of pulses) pulse.progress += pulse.speed * frames;
      pulses = pulses.filter(({ progress }) => progress < 1);
    },

    dropPulses(): void {
      pulses = [];
    },
  };
}
