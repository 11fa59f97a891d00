import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { tiraDeCifras } from '../../runtime/cifras';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type MateriaAsistida, pedirMaterias } from '../comun/datos/resumen';
import { ASISTENCIA_MINIMA } from './estado';

const tarjeta = ({ materia, porcentaje, clases, asistencias, faltas, retardos }: MateriaAsistida) => {
  const enRiesgo = porcentaje !== undefined && porcentaje < ASISTENCIA_MINIMA;
  const tono = porcentaje === undefined ? undefined : enRiesgo ? 'bad' : 'ok';
  return html`
    <section class="tesmor-card overflow-clip ${enRiesgo ? 'border-bad' : ''}">
      <header class="flex items-center justify-between gap-3 p-3"><h3>${materia}</h3>${insignia(porcentaje === undefined ? '—' : `${porcentaje}%`, tono)}</header>
      ${tiraDeCifras([
        { valor: clases, leyenda: 'Clases' },
        { valor: asistencias, leyenda: 'Asistencias' },
        { valor: faltas, leyenda: 'Faltas' },
        { valor: retardos, leyenda: 'Retardos' },
      ])}
    </section>`;
};

const sinFaltas = () =>
  vacio({
    icon: icono('check_circle'),
    title: 'Excelente registro',
    description: 'No tienes faltas registradas en tus asignaturas.',
  });

/** Opens the panel with the attendance in each subject. */
export function abrirDetalleAsistencia(): void {
  prepararPanel('modal-detalle-asistencia').abrir();
  void cargarEn(porId('detalle-materias'), pedirMaterias, (materias) =>
    materias.length ? html`<div class="grid gap-3">${materias.map(tarjeta)}</div>` : sinFaltas(),
  );
}
