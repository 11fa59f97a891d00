// Order, colours, details and figures of the week, which all of its views share.
import { html } from 'lit-html';
import { minutosDelDia, SIN_HORA } from '../../runtime/formato/hora';
import { textoGradoYGrupo } from '../comun/datos/clases';
import type { ClaseSemanal } from '../comun/datos/horario';

export const tieneHoras = ({ inicio, fin }: ClaseSemanal): boolean => inicio !== SIN_HORA && fin !== SIN_HORA;

export const porHora = (clases: ClaseSemanal[]): ClaseSemanal[] =>
  [...clases].sort((una, otra) => minutosDelDia(una.inicio) - minutosDelDia(otra.inicio));

const distintos = (valores: string[]) => [...new Set(valores)].filter(Boolean);

const COLORES = 10;

/**
 * Gives the function that tells a subject's CSS class for its colour. The eleventh subject has the colour of the first.
 */
export function coloresDe(clases: ClaseSemanal[]): (materia: string) => string {
  const materias = distintos(clases.map(({ materia }) => materia));
  return (materia) => `materia-${materias.indexOf(materia) % COLORES}`;
}

/** Writes group, room and shift: "3 A • Aula: A-301 • Matutino". */
export const detalleDe = (clase: ClaseSemanal, turno: string, entre: string): string =>
  [textoGradoYGrupo(clase), `Aula: ${clase.aula || 'S/A'}`, turno].filter(Boolean).join(entre);

export function contarSemana(clases: ClaseSemanal[]) {
  const minutos = clases
    .filter(tieneHoras)
    .reduce((suma, { inicio, fin }) => suma + minutosDelDia(fin) - minutosDelDia(inicio), 0);
  return {
    clases: clases.length,
    materias: distintos(clases.map(({ materia }) => materia)).length,
    grupos: distintos(clases.map(({ grupo }) => grupo)).length,
    horas: Math.round(minutos / 60),
  };
}

const cifra = (valor: number, nombre: string) =>
  html`<div><span class="figure num">${valor}</span><span class="caption">${nombre}</span></div>`;

export function cifras(clases: ClaseSemanal[]) {
  const cuenta = contarSemana(clases);
  return html`
    <section class="tesmor-figures" aria-label="Tu semana en cifras">
      ${cifra(cuenta.clases, 'Clases')}${cifra(cuenta.materias, 'Materias')}${cifra(cuenta.grupos, 'Grupos')}${cifra(cuenta.horas, 'Horas por semana')}
    </section>`;
}

export function leyenda(clases: ClaseSemanal[]) {
  const colorDe = coloresDe(clases);
  return html`
    <ul class="leyenda" aria-label="Materias">
      ${distintos(clases.map(({ materia }) => materia)).map(
        (materia) => html`<li class=${colorDe(materia)}><span class="tesmor-dot"></span>${materia}</li>`,
      )}
    </ul>`;
}
