import { html, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import type { PaseDeSalida } from '../../../runtime/tipos/asistencia';
import { buscarAlumno, state } from '../estado';
import { avanceDe, minutosTolerados } from './avance';

const PUNTOS = {
  normal: 'text-ok',
  critico: 'text-warn',
  excedido: 'animate-ping text-bad',
};

function ficha([id, pase]: [string, PaseDeSalida]) {
  const nombre = buscarAlumno(id)?.nombre || `Alumno ${id}`;
  const { nivel, transcurrido } = avanceDe(pase);
  return html`
    <div class="alumno-fuera is-${nivel}">
      <span class="tesmor-dot ${PUNTOS[nivel]}"></span>
      <div class="leading-tight">
        <b class="block max-w-[200px]" title=${nombre}>${nombre}</b>
        <span class="num text-xs uppercase">${pase.motivo} • ${transcurrido} / ${minutosTolerados(pase)}m</span>
      </div>
      <button type="button" class="tesmor-btn" data-reingreso=${id} title="Marcar reingreso al aula">Reingreso</button>
    </div>`;
}

/** Shows who is out of the room and for how long, each with a button to end the pass. */
export function actualizarBannerAlumnosFuera(): void {
  const pases = Object.entries(state.temporizadoresBanio);
  mostrar(pases.length > 0, 'banner-alumnos-fuera-aula');
  escribir('contador-fuera-aula', pases.length);
  render(
    repeat(pases, ([id]) => id, ficha),
    porId('chips-fuera-aula'),
  );
}
