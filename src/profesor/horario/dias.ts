import { html } from 'lit-html';
import { pluralizar } from '../../runtime/formato/texto';
import { porPartes } from '../../runtime/listas/por-partes';
import type { ClaseSemanal } from '../comun/datos/horario';
import { diaDeHoy, diasConClases } from './dias-de-clase';
import { filaDeClase } from './fila';
import { coloresDe, detalleDe, porHora } from './resumen';

/** Draws the week day by day, beginning with today, for narrow screens. */
export function dibujarDias(clases: ClaseSemanal[]) {
  const hoy = diaDeHoy();
  const dias = diasConClases(clases);
  const desdeHoy = [...dias.filter((dia) => dia === hoy), ...dias.filter((dia) => dia !== hoy)];
  const colorDe = coloresDe(clases);
  const tarjeta = (dia: string) => {
    const suyas = porHora(clases.filter((clase) => clase.dia === dia));
    return html`
      <section class="tesmor-card is-list overflow-hidden">
        <header class="titulo"><h2>${dia}${dia === hoy ? ' • Hoy' : ''}</h2>
          <span>(${pluralizar(suyas.length, 'clase', 'clases')})</span></header>
        ${
          suyas.length
            ? html`<ul class="tesmor-register">${suyas.map((clase, lugar) =>
                filaDeClase({
                  clase,
                  lugar,
                  color: colorDe(clase.materia),
                  detalle: detalleDe(clase, clase.turno, ' • '),
                  entreHoras: 'a',
                }),
              )}</ul>`
            : html`<p class="sin-clases">Sin clases</p>`
        }
      </section>`;
  };
  return porPartes(desdeHoy, String, tarjeta, 1);
}
