import { dosCifras } from '../../../runtime/formato/texto';
import type { SalidaTemporal } from '../../../runtime/tipos/asistencia';

/** After this part of the time a pass counts as critical. */
const CRITICO = 0.8;

export const minutosTolerados = ({ duracionSegundos }: SalidaTemporal): number => Math.round(duracionSegundos / 60);

/** Gives how long a student has been out, and whether that is too long. */
export function avanceDe(salida: SalidaTemporal) {
  const { inicioEpoch, duracionSegundos } = salida;
  const segundos = Math.floor((Date.now() - inicioEpoch) / 1000);
  const excedido = segundos >= duracionSegundos;
  const critico = segundos >= duracionSegundos * CRITICO;
  const transcurrido = `${Math.floor(segundos / 60)}:${dosCifras(segundos % 60)}`;
  return {
    segundos,
    transcurrido,
    excedido,
    critico,
    nivel: excedido ? 'excedido' : critico ? 'critico' : 'normal',
  } as const;
}
