import { html, render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { porId } from '../../runtime/elementos';
import { escribirCifra } from '../../runtime/formato/cifra';
import { soloLaUltima } from '../../runtime/la-ultima';
import { pedirResumenDelPadron, type ResumenDelPadron } from '../comun/datos/alumnos';
import { verEstado } from './filtros';

const cifra = (valor?: number) => (valor === undefined ? '—' : escribirCifra(valor));

const vigentes = ({ activos }: ResumenDelPadron) => html`
  <article class="padron">
    <h2>Padrón escolar activo</h2>
    <p><strong>${cifra(activos)}</strong> alumnos vigentes</p>
    <p class="detail">Estudiantes con inscripción regular y derecho a asistencia</p>
  </article>`;

const dibujar = (resumen: ResumenDelPadron) =>
  render(
    html`${vigentes(resumen)}${tiraDeCifras([
      { leyenda: 'Total general', valor: resumen.total, detalle: 'Expedientes' },
      { leyenda: 'Grados', valor: resumen.grados, detalle: 'Niveles' },
      {
        leyenda: 'Huérfanos',
        icono: 'warning',
        valor: resumen.huerfanos,
        detalle: 'Sin grupo',
        ayuda: 'Clic para consultar alumnos huérfanos',
        alPulsar: () => verEstado('Huerfano'),
      },
      { leyenda: 'Inactivos', valor: resumen.inactivos, detalle: 'Baja / egreso' },
    ])}`,
    porId('resumen'),
  );

const preguntar = soloLaUltima();

/** Counts the whole school, whatever the list shows. Without an answer the last figures stay. */
export async function cargarResumen(): Promise<void> {
  const esLaUltima = preguntar();
  if (!porId('resumen').childElementCount) dibujar({});
  try {
    const resumen = await pedirResumenDelPadron();
    if (esLaUltima()) dibujar(resumen);
  } catch (error) {
    console.warn('[Tesmor] Alumnos sin contar:', error);
  }
}
