import { html } from 'lit-html';
import { icono } from '../../runtime/icono';
import { textoGradoYGrupo } from '../comun/datos/clases';
import type { ClaseSemanal } from '../comun/datos/horario';
import { irAPaseDeLista } from '../comun/direcciones';

interface Fila {
  clase: ClaseSemanal;
  lugar: number;
  color: string;
  detalle: string;
  /** A word between start and end. */
  entreHoras?: string;
  insignia?: unknown;
  enCurso?: boolean;
}

/** On a phone buttons show only their icon, but for the one of the current class. */
const ICONO_EN_TELEFONO = 'is-quiet narrow:w-11 narrow:p-0';

/** Draws a class in a list, with the buttons for its roll call and for moving it. */
export const filaDeClase = ({
  clase,
  lugar,
  color,
  detalle,
  entreHoras = '',
  insignia = '',
  enCurso = false,
}: Fila) => {
  const pasarLista = enCurso ? 'Pasar lista ahora' : 'Pasar lista';
  const cual = `${clase.materia}, ${textoGradoYGrupo(clase)}, ${clase.dia} ${clase.inicio}`;
  return html`
    <li class="fila-clase ${color} ${enCurso ? 'en-curso' : ''}" style="--lugar:${lugar}">
      <span class="key num"><strong>${clase.inicio}</strong> <span>${entreHoras} ${clase.fin}</span></span>
      <div class="que"><strong>${clase.materia}</strong> ${insignia}<span class="detalle">${detalle}</span></div>
      <div class="flex flex-wrap">
        <a href=${irAPaseDeLista(clase.id)} title="Iniciar pase de lista" aria-label="${pasarLista}: ${cual}"
          class="tesmor-btn ${enCurso ? 'is-primary' : ICONO_EN_TELEFONO}">${icono('fact_check')}<span
          class=${enCurso ? '' : 'narrow:sr-only'}>${pasarLista}</span></a>
        <button type="button" data-mover=${clase.id} title="Reubicar horario bajo responsabilidad docente"
          aria-label="Mover: ${cual}"
          class="tesmor-btn ${ICONO_EN_TELEFONO}">${icono('edit_calendar')}<span class="narrow:sr-only">Mover</span></button>
      </div>
    </li>`;
};
