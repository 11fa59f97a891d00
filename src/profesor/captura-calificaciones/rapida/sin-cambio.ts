import { html, nothing } from 'lit-html';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { Captura } from './captura';

/** How many students are named at most. */
const NOMBRADOS = 6;

function quienes(alumnos: AlumnoCalificado[]): string {
  const nombres = alumnos.map(({ nombre }) => nombre);
  const dichos =
    nombres.length > NOMBRADOS
      ? [...nombres.slice(0, NOMBRADOS - 1), `${nombres.length - NOMBRADOS + 1} alumnos más`]
      : nombres;
  return new Intl.ListFormat('es-MX').format(dichos);
}

const renglon = (porQue: string, alumnos: AlumnoCalificado[]) =>
  alumnos.length ? html`<p class="mt-3 text-sm text-ink-2">${porQue} ${quienes(alumnos)}.</p>` : nothing;

/** Names the students of whom a save leaves something unchanged although the teacher wrote it, and says why. */
export const loQueNoCambia = ({ conservan, sinCalificacion, seFueron }: Captura) => html`
  ${renglon('Una calificación guardada se puede cambiar, pero no retirar. Conservan la suya:', conservan)}
  ${renglon('Una observación se envía junto con la calificación, que aún les falta a:', sinCalificacion)}
  ${renglon('No se publicó la calificación de quien ya no está en el grupo:', seFueron)}`;
