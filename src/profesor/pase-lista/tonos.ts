import { sonar, type Tono } from '../../runtime/puente/tonos';

const TONOS = {
  success: {
    onda: 'sine',
    pasos: [
      [0, 587.33],
      [0.08, 880],
    ],
    volumen: 0.18,
    duracion: 0.28,
  },
  pause: {
    onda: 'sine',
    pasos: [
      [0, 440],
      [0.1, 349.23],
    ],
    volumen: 0.2,
    duracion: 0.32,
  },
  error: {
    onda: 'sawtooth',
    pasos: [
      [0, 220],
      [0.12, 164.81],
    ],
    volumen: 0.22,
    duracion: 0.32,
  },
} satisfies Record<string, Tono>;

/** Plays that a student came in, went out, or that something is wrong. */
export const sonarAviso = (tipo: keyof typeof TONOS = 'success'): void => void sonar(TONOS[tipo]);
