import { html } from 'lit-html';
import { porId } from '../../../runtime/elementos';
import { escribirCifra } from '../../../runtime/formato/cifra';
import { icono } from '../../../runtime/icono';
import { insignia, type Tono } from '../../../runtime/insignia';
import { alPrimerClic } from '../../../runtime/segundo-clic';
import type { AulaEnSemaforo } from '../../comun/datos/monitoreo';
import { aulaCompleta } from '../aula';
import { aulaElegida, elegirAula } from '../filtros';
import { ponerEn, sinNada } from './tabla';

const TONOS: Record<string, Tono> = { ROJO: 'bad', AMARILLO: 'warn' };

const turnoDe = ({ turno, idTurno }: AulaEnSemaforo) =>
  turno || (idTurno.toUpperCase().includes('MAT') ? 'Matutino' : 'Vespertino');

function ficha(aula: AulaEnSemaforo) {
  const { id, grado, grupo, nombre, semaforo, alumnos, promedio, asistenciasHoy } = aula;
  const turno = turnoDe(aula);
  const completa = nombre || aulaCompleta({ grado, grupo, turno });
  const elegida = id === aulaElegida();
  const tono = TONOS[semaforo] ?? 'ok';
  return html`
    <button type="button" class="is-${tono}" aria-pressed=${elegida} title="Filtrar por Aula: ${completa}" @click=${alPrimerClic(() => elegirAula(id))}>
      <span class="renglon"><strong>${elegida ? icono('check') : ''}"${grupo}"</strong>${grado} (${turno})</span>
      <span class="renglon">Aula: ${completa}</span>
      ${insignia(semaforo, tono)}
      <span>${escribirCifra(alumnos)} estudiantes</span>
      <span>Promedio: ${promedio}</span>
      <span>Asistencias hoy: ${escribirCifra(asistenciasHoy)}</span>
    </button>`;
}

let mostradas: AulaEnSemaforo[] | undefined;

const dibujar = () =>
  mostradas &&
  ponerEn(
    'semaforo-aulas',
    mostradas.length
      ? html`<div class="aulas" role="group" aria-label="Aulas">${mostradas.map(ficha)}</div>`
      : sinNada('No hay aulas para este filtro'),
  );

/** Draws the classrooms, each in the colour that its grades have. */
export function dibujarSemaforo(aulas: AulaEnSemaforo[]): void {
  mostradas = aulas;
  dibujar();
}

/** Shows at once which classroom was chosen, before its figures come. */
export const seguirAulaElegida = (): void => porId('select-filtro-grupo').addEventListener('change', dibujar);
