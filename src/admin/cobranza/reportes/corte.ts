import { html } from 'lit-html';
import { mostrar, porId } from '../../../runtime/elementos';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { sumarMontos } from '../../../runtime/formato/monto';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import { pedirReporteDeCaja, type ReporteDeCaja } from '../../comun/datos/cobranza/caja';
import { alCargar } from '../../comun/datos/leer';
import { avisoDeDiferencia } from '../comun/diferencia';
import { cargarVencido, detalleDe } from './detalle';
import { hojaDeCorte } from './hoja';
import { ponerFechas } from './informe';

function diferencia({ sesion, ingresos, contado }: ReporteDeCaja) {
  const aviso = contado === undefined ? '' : avisoDeDiferencia(contado, sumarMontos([sesion.fondo, ingresos]));
  return aviso && html`<div class="px-4 pb-4">${aviso}</div>`;
}

/** Draws the cut. The form has its day from then on. */
function dibujar(reporte: ReporteDeCaja, id: string) {
  const dia = formatearFechaInput(reporte.sesion.fecha);
  ponerFechas(dia, dia);
  return [diferencia(reporte), detalleDe(hojaDeCorte(reporte, id))];
}

/** Shows what one session of the cash desk took, payment by payment, until a report is asked for. */
export async function verCorte(id: string): Promise<void> {
  mostrar(false, 'graficas');
  await Promise.all([
    cargarVencido(),
    cargarEn(
      porId('detalle'),
      () => alCargar(pedirReporteDeCaja(id), 'Error al cargar el corte:'),
      (reporte) => dibujar(reporte, id),
    ),
  ]);
}
