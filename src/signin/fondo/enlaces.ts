// Finds the bonds between atoms that are near each other, and runs lights along them.
import type { Atomo } from './molecula';
import { PALETA } from './paleta';

export interface Enlace {
  a1: Atomo;
  a2: Atomo;
  dist: number;
  avgZ: number;
  scale: number;
}

interface Pulso {
  a1: Atomo;
  a2: Atomo;
  /** The light's place, from 0 at the first atom to 1 at the second. */
  progress: number;
  speed: number;
  color: string;
}

const PULSOS_MAXIMOS = 16;

export function crearEnlaces() {
  const reserva: Enlace[] = []; // records are used again: every frame finds hundreds of bonds
  const enlaces: Enlace[] = [];
  let pulsos: Pulso[] = [];

  function agregar(a1: Atomo, a2: Atomo, dist: number): void {
    const avgZ = (a1.rz + a2.rz) / 2;
    const scale = (a1.scale + a2.scale) / 2;
    const usado = reserva[enlaces.length];
    const enlace = usado ?? { a1, a2, dist, avgZ, scale };
    if (usado) {
      usado.a1 = a1;
      usado.a2 = a2;
      usado.dist = dist;
      usado.avgZ = avgZ;
      usado.scale = scale;
    } else reserva.push(enlace);
    enlaces.push(enlace);
  }

  function lanzarPulso({ a1, a2 }: Enlace): void {
    if (pulsos.length >= PULSOS_MAXIMOS) return;
    const color = PALETA[[a1.type, a2.type].includes('gold') ? 'gold' : 'cyan'].mid;
    pulsos.push({ a1, a2, progress: 0, speed: 0.016 + Math.random() * 0.022, color });
  }

  return {
    enlaces,
    pulsos: (): readonly Pulso[] => pulsos,

    buscar(atomos: Atomo[], alcance: number): void {
      enlaces.length = 0;
      for (const a1 of atomos)
        for (const a2 of atomos) {
          if (a1 === a2) break; // every pair once
          const [x, y, z] = [a1.rx - a2.rx, a1.ry - a2.ry, a1.rz - a2.rz];
          const dist = Math.sqrt(x * x + y * y + z * z);
          if (dist < alcance) agregar(a1, a2, dist);
        }
    },

    avanzarPulsos(cuadros: number): void {
      for (const enlace of enlaces) if (Math.random() < 0.0005 * cuadros) lanzarPulso(enlace);
      for (const pulso of pulsos) pulso.progress += pulso.speed * cuadros;
      pulsos = pulsos.filter(({ progress }) => progress < 1);
    },

    quitarPulsos(): void {
      pulsos = [];
    },
  };
}
