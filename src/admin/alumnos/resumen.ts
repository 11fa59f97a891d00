import { html, render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { porId } from '../../runtime/elementos';
import { escribirCifra } from '../../runtime/formato/cifra';
import { pedirResumenDelPadron, type ResumenDelPadron } from '../comun/datos/alumnos';
import { verEstado } from './filtros';

const cifra = (valor?: number) => (valor === undefined ? '—' : escribirCifra(valor));

const renglon = (nombre: string, valor?: number) => html`
  <div class="flex justify-between gap-4"><dt>${nombre}</dt><dd class="num font-semibold">${cifra(valor)}</dd></div>`;

const vigentes = ({ activos, total, grados }: ResumenDelPadron) => html`
  <article class="padron">
    <div>
      <h2>Padrón escolar activo</h2>
      <p><strong>${cifra(activos)}</strong> alumnos vigentes</p>
    </div>
    <div class="resto">
      <p>Ciclo activo</p>
      <dl>${renglon('Total registrados', total)}${renglon('Grados ofertados', grados)}</dl>
    </div>
    <p class="detail">Estudiantes con inscripción regular y derecho a asistencia</p>
  </article>`;

const dibujar = (resumen: ResumenDelPadron) =>
  render(
    html`${vigentes(resumen)}${tiraDeCifras([
      { leyenda: 'Total general', valor: resumen.total, detalle: 'Expedientes' },
      { leyenda: 'Activos', valor: resumen.activos, detalle: 'En curso' },
      { leyenda: 'Grados', valor: resumen.grados, detalle: 'Niveles' },
      {
        leyenda: 'Huérfanos',
        icono: 'warning',
        valor: resumen.huerfanos,
        detalle: 'Sin asignación',
        ayuda: 'Clic para consultar alumnos huérfanos',
        alPulsar: () => verEstado('Huerfano'),
      },
      { leyenda: 'Inactivos', valor: resumen.inactivos, detalle: 'Baja / egreso' },
    ])}`,
    porId('resumen'),
  );

let ultima: Promise<ResumenDelPadron> | undefined;

/** Counts the whole school, whatever the list shows. What was counted before stays where no answer comes. */
export async function cargarResumen(): Promise<void> {
  if (!ultima) dibujar({});
  const esta = pedirResumenDelPadron();
  ultima = esta;
  try {
    const resumen = await esta;
    if (ultima === esta) dibujar(resumen);
  } catch (error) {
    console.warn('[Tesmor] Alumnos sin contar:', error);
  }
}
