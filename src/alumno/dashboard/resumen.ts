// Shows the student's attendance, and how many absences are left.
import { html } from 'lit-html';
import { barra } from '../../runtime/barra';
import { tiraDeCifras } from '../../runtime/cifras';
import { escribir, porId } from '../../runtime/elementos';
import { insignia, type Tono } from '../../runtime/insignia';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { COPIA_DEL_RESUMEN, pedirResumen, type ResumenAsistencia } from '../comun/datos/resumen';
import { claveDelAlumno } from '../comun/sesion';
import { aprender } from './dibujo';
import { ASISTENCIA_MINIMA } from './estado';
import { abrirDetalleAsistencia } from './materias';

const SIN_DATO = '—';

/** Judges by the norm, or names it where a new period has no classes to judge yet. */
function compararConLaNorma(porcentaje?: number): void {
  let [texto, tono] = ['SEP 80% mín.', ''];
  if (porcentaje !== undefined)
    [texto, tono] = porcentaje >= ASISTENCIA_MINIMA ? ['Reglamentario', 'is-ok'] : ['Riesgo (<80%)', 'is-bad'];
  escribir('norma-asistencia', texto);
  porId('norma-asistencia').className = `tesmor-badge ${tono}`;
}

type Juicio = [color: string, tono: Tono, texto: string];

function juicioDe(porcentaje: number): Juicio {
  if (porcentaje >= 90) return ['text-ok', 'ok', 'Excelente'];
  if (porcentaje >= 85) return ['text-ok', 'info', 'Aprobatorio'];
  return porcentaje >= ASISTENCIA_MINIMA
    ? ['text-warn', 'info', 'Aprobatorio']
    : ['text-bad', 'bad', 'Riesgo SEP (<80%)'];
}

const quedan = (faltas: number) =>
  faltas === 1 ? html`Te queda <b>1</b> falta permitida` : html`Te quedan <b>${faltas}</b> faltas permitidas`;

function global({ porcentaje, margen }: ResumenAsistencia) {
  const [color, tono, texto] = porcentaje === undefined ? [] : juicioDe(porcentaje);
  return html`
    <div class="asistencia-global">
      <p><strong id="stat-asistencia">${porcentaje === undefined ? SIN_DATO : `${porcentaje}%`}</strong> <span>de tus clases<br>en este periodo</span>
        ${texto ? insignia(texto, tono) : ''}</p>
      ${barra(porcentaje, color)}
      ${margen === undefined ? '' : html`<p>${quedan(margen)} antes de perder derecho ordinario.</p>`}
    </div>`;
}

const dibujarResumen = (resumen: ResumenAsistencia) => html`
  ${global(resumen)}
  ${tiraDeCifras([
    { valor: resumen.asistencias, leyenda: 'Asistió' },
    { valor: resumen.retardos, leyenda: 'Retardos' },
    {
      valor: resumen.faltas,
      leyenda: 'Faltas',
      ayuda: 'Ver detalle de inasistencias por materia',
      alPulsar: abrirDetalleAsistencia,
    },
  ])}
  <p class="pie"><span>Justificadas: <b>${resumen.justificadas ?? SIN_DATO}</b></span>
    <button type="button" class="tesmor-btn is-quiet" @click=${abrirDetalleAsistencia}>Ver por materia →</button></p>`;

export const cargarResumenAsistencia = (): Promise<void> =>
  cargarEn(
    porId('resumen-asistencia'),
    pedirResumen,
    (resumen) => {
      aprender({ asistencia: resumen.porcentaje });
      compararConLaNorma(resumen.porcentaje);
      return dibujarResumen(resumen);
    },
    claveDelAlumno(COPIA_DEL_RESUMEN),
  );
