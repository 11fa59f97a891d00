import { mostrar, porId } from '../../../runtime/elementos';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import { pedirReporteDeCaja } from '../../comun/datos/cobranza/caja';
import { alCargar } from '../../comun/datos/leer';
import { cargarVencido, detalleDe } from './detalle';
import { hojaDeCorte } from './hoja';

/** Shows what one session of the cash desk took, payment by payment, until a report is asked for. */
export async function verCorte(id: string): Promise<void> {
  mostrar(false, 'graficas');
  await Promise.all([
    cargarVencido(),
    cargarEn(
      porId('detalle'),
      () => alCargar(pedirReporteDeCaja(id), 'Error al cargar el corte:'),
      (reporte) => detalleDe(hojaDeCorte(reporte, id)),
    ),
  ]);
}
