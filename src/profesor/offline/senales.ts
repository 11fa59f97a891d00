import { haptic } from '../../runtime/puente/haptica';
import { sonar, type Tono } from '../../runtime/puente/tonos';

const TONOS = new Map<unknown, Tono>([
  ['success', { onda: 'sine', pasos: [[0, 880]], volumen: 0.12, duracion: 0.12 }],
  [
    'pause',
    {
      onda: 'sine',
      pasos: [
        [0, 440],
        [0.08, 349],
      ],
      volumen: 0.15,
      duracion: 0.25,
    },
  ],
]);
const RECHAZO: Tono = { onda: 'sawtooth', pasos: [[0, 220]], volumen: 0.15, duracion: 0.25 };

/** Plays how a scan or a mark went: `success`, `pause`, and for any other type that it was refused. */
export function playAudioBeep(tipo: unknown = 'success'): void {
  void sonar(TONOS.get(tipo) ?? RECHAZO);
}

/** Lets the hand feel it: `success`, `warning`, and for any other type a light pulse. */
export const hapticFeedback = (tipo = 'light'): void =>
  haptic(tipo === 'success' || tipo === 'warning' ? tipo : 'light');
