import { sonar } from '../../../runtime/puente/tonos';

/** Plays three soft tones, each a little later and higher. */
export function playChime(): void {
  [528, 660, 792].forEach((hertz, place) => {
    void sonar({
      onda: 'sine',
      pasos: [[0, hertz]],
      espera: place * 0.18,
      volumen: 0.18,
      final: 0.0001,
      duracion: 1.4,
    });
  });
}
