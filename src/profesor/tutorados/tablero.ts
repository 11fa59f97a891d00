import { html, render } from 'lit-html';
import { barra } from '../../runtime/barra';
import { escribir, porId } from '../../runtime/elementos';
import { escribirCifra } from '../../runtime/formato/cifra';
import { grafica } from '../../runtime/grafica/grafica';
import type { Metricas } from '../comun/datos/tutorados';
import { graficaDeMaterias, graficaDeRiesgo } from './graficas';
import { mostrarAlumnos } from './tabla';

const medidor = (leyenda: string, porcentaje: number | undefined) => html`
  <div>
    <span class="figure">${porcentaje === undefined ? '—' : escribirCifra(porcentaje, '%')}</span>
    <span class="caption">${leyenda}</span>
    ${barra(porcentaje, 'mt-2 text-action')}
  </div>`;

const cifras = ({ cifras: { alumnos, plantel, clases, enRiesgo, criticos, altos, medios } }: Metricas) => html`
  <div class="tesmor-figures">
    <div><span class="figure">${alumnos ?? '—'}</span><span class="caption">Alumnos</span></div>
    ${medidor('Asistencia al plantel', plantel)}${medidor('Asistencia a clases', clases)}
    <div>
      <span class="figure">${enRiesgo ?? '—'}</span><span class="caption">Alumnos en riesgo</span>
      <span class="mt-1 block text-xs text-ink-2 narrow:hidden">${criticos} críticos • ${altos} altos • ${medios} medios</span>
    </div>
  </div>`;

export function dibujarTablero(metricas: Metricas) {
  if (metricas.ciclo) escribir('ciclo', `Ciclo: ${metricas.ciclo}`);
  render(cifras(metricas), porId('cifras'));
  render(grafica(graficaDeMaterias(metricas)), porId('materias'));
  render(grafica(graficaDeRiesgo(metricas)), porId('riesgo'));
  mostrarAlumnos(metricas.alumnos);
}
