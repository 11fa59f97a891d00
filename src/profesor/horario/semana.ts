import { html } from 'lit-html';
import { minutosDelDia, SIN_HORA } from '../../runtime/formato/hora';
import { dosCifras } from '../../runtime/formato/texto';
import { icono } from '../../runtime/icono';
import { porPartes } from '../../runtime/listas/por-partes';
import { textoGradoYGrupo } from '../comun/datos/clases';
import type { ClaseSemanal } from '../comun/datos/horario';
import { diaDeHoy, diasConClases } from './dias-de-clase';
import { coloresDe, tieneHoras } from './resumen';

const PRIMERA_HORA = 6;
const ULTIMA_HORA = 22;
/** Height in pixels in which one line of text fits. */
const ALTO_MINIMO = 30;

/** Gives the hours for which the grid has a row. */
export function horasDeLaSemana(clases: ClaseSemanal[]): number[] {
  const horas = (momentos: string[]) =>
    momentos.filter((momento) => momento !== SIN_HORA).map((momento) => minutosDelDia(momento) / 60);
  let primera = Math.floor(Math.min(24, ...horas(clases.map(({ inicio }) => inicio))));
  let ultima = Math.ceil(Math.max(0, ...horas(clases.map(({ fin }) => fin))));
  if (primera >= ultima) [primera, ultima] = [7, 15];
  primera = Math.max(PRIMERA_HORA, primera);
  return Array.from({ length: Math.max(0, Math.min(ULTIMA_HORA, ultima + 1) - primera) }, (_, i) => primera + i);
}

/** Gives a class's place in the cell of its first hour, and its height, in pixels: one for each minute. */
export function medidasDe({ inicio, fin }: ClaseSemanal) {
  const [desde, hasta] = [minutosDelDia(inicio), minutosDelDia(fin)];
  return { hora: Math.floor(desde / 60), arriba: desde % 60, alto: Math.max(hasta - desde, ALTO_MINIMO) };
}

function bloque(clase: ClaseSemanal, color: string) {
  const { arriba, alto } = medidasDe(clase);
  const { id, dia, materia, inicio, fin, aula, turno } = clase;
  const grupo = textoGradoYGrupo(clase);
  return html`
    <div class="bloque ${color}" style="top:${arriba}px;height:${alto}px">
      <button type="button" data-mover=${id} aria-describedby="ficha-${id}">
        <span class="sr-only">${dia}, ${inicio}</span><strong>${materia}</strong><span>${grupo} • ${aula || 'S/A'}</span>
      </button>
      <div id="ficha-${id}" class="ficha" role="tooltip">
        <strong>${materia}</strong>
        <span class="num">${inicio} - ${fin}</span>
        <span>${grupo} | Aula: ${aula || 'Sin asignar'}</span>
        ${turno && html`<span>Turno: ${turno}</span>`}
        <span>Haz clic para reubicar este horario</span>
      </div>
    </div>`;
}

/** Draws the week as a grid, for wide screens. */
export function dibujarSemana(clases: ClaseSemanal[]) {
  const hoy = diaDeHoy();
  const dias = diasConClases(clases);
  const colorDe = coloresDe(clases);
  const enCelda = (dia: string, hora: number) =>
    clases.filter((clase) => clase.dia === dia && tieneHoras(clase) && medidasDe(clase).hora === hora);
  const esHoy = (dia: string) => (dia === hoy ? 'es-hoy' : '');
  const fila = (hora: number) => html`
    <div class="hora num">${dosCifras(hora)}:00</div>
    ${dias.map(
      (dia, lugar) => html`
        <div class="celda ${esHoy(dia)} ${lugar < dias.length / 2 ? '' : 'abre-atras'}" data-dia=${dia} data-hora=${hora}>
          ${enCelda(dia, hora).map((clase) => bloque(clase, colorDe(clase.materia)))}
        </div>`,
    )}`;
  return html`
    <div class="cuadricula narrow:hidden" style="--dias:${dias.length}">
      <div class="esquina">${icono('schedule')}</div>
      ${dias.map((dia) => html`<h3 class=${esHoy(dia)}>${dia}${dia === hoy ? ' • Hoy' : ''}</h3>`)}
      ${porPartes(horasDeLaSemana(clases), String, fila, 4)}
    </div>`;
}
