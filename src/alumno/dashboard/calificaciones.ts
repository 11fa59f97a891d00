// Shows the report card and its average.
import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { escribir, porId } from '../../runtime/elementos';
import { redondear } from '../../runtime/formato/redondear';
import { icono } from '../../runtime/icono';
import { insignia, type Tono } from '../../runtime/insignia';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type Nota, pedirBoleta } from '../comun/datos/boleta';
import { claveDelAlumno } from '../comun/sesion';

const APROBATORIA = 6;
const SIN_NOTA = '--';

const TONOS: Record<string, Tono> = { E: 'ok', MB: 'info', B: 'info', S: 'warn', NA: 'bad' };

const escribirNota = (nota?: number) => (nota === undefined ? SIN_NOTA : redondear(nota).toFixed(1));

/** Gives the average. Subjects without a grade don't count. */
export function promedioDe(notas: Nota[]): string {
  const dadas = notas.flatMap(({ calificacion }) => calificacion ?? []);
  const suma = dadas.reduce((total, una) => total + una, 0);
  return escribirNota(dadas.length ? suma / dadas.length : undefined);
}

const fila = ({ materia, profesor, periodo, calificacion, nivel, observaciones }: Nota) => html`
  <li class="nota">
    <div class="grow">
      <h3>${materia || 'Materia'} ${insignia(nivel || '—', TONOS[nivel])}</h3>
      <p>${profesor || 'Docente'} • ${periodo || 'Semestre'}</p>
      ${observaciones && html`<p class="italic">${observaciones}</p>`}
    </div>
    <p class="final num"><strong class=${(calificacion ?? 0) >= APROBATORIA ? 'text-ok' : 'text-bad'}>${escribirNota(calificacion)}</strong><span>Nota final</span></p>
  </li>`;

const sinNotas = vacio({
  icon: icono('assignment'),
  title: 'Sin calificaciones',
  description: 'Aún no se han capturado calificaciones finales en este ciclo escolar.',
});

function dibujarCalificaciones(notas: Nota[]) {
  escribir('promedio-general-valor', promedioDe(notas));
  return notas.length ? html`<ul class="renglones">${notas.map(fila)}</ul>` : sinNotas;
}

export const cargarCalificaciones = (): Promise<void> =>
  cargarEn(
    porId('lista-calificaciones'),
    pedirBoleta,
    dibujarCalificaciones,
    claveDelAlumno('tesmor_alumno_calificaciones_'),
  );
