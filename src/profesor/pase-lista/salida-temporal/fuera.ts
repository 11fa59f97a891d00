import { html, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import type { SalidaTemporal } from '../../../runtime/tipos/asistencia';
import { buscarAlumno, state } from '../estado';
import { avanceDe, minutosTolerados } from './avance';

const PUNTOS = {
  normal: 'text-ok',
  critico: 'text-warn',
  excedido: 'animate-ping text-bad',
};

function ficha([id, salida]: [string, SalidaTemporal]) {
  const nombre = buscarAlumno(id)?.nombre || `Alumno ${id}`;
  const { nivel, transcurrido } = avanceDe(salida);
  return html`
    <div class="alumno-fuera is-${nivel}">
      <span class="tesmor-dot ${PUNTOS[nivel]}"></span>
      <div class="leading-tight">
        <b class="block max-w-[200px]" title=${nombre}>${nombre}</b>
        <span class="num text-xs uppercase">${salida.motivo} • ${transcurrido} / ${minutosTolerados(salida)}m</span>
      </div>
      <button type="button" class="tesmor-btn" data-reingreso=${id} title="Marcar reingreso al aula">Reingreso</button>
    </div>`;
}

/** Shows who is out of the room and for how long, each with a button to end the pass. */
export function actualizarBannerAlumnosFuera(): void {
  const salidas = Object.entries(state.temporizadoresBanio);
  mostrar(salidas.length > 0, 'banner-alumnos-fuera-aula');
  escribir('contador-fuera-aula', salidas.length);
  render(
    repeat(salidas, ([id]) => id, ficha),
    porId('chips-fuera-aula'),
  );
}
