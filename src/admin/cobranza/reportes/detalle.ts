// The report that stands on the page: its figures, its table and its file are always of the same answer.
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { vacio } from '../../../runtime/avisos/vacio';
import { comoCsv, descargarCsv } from '../../../runtime/csv';
import { escribir } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { hoy } from '../../../runtime/formato/fecha';
import { icono } from '../../../runtime/icono';
import { pedirTotalVencido } from '../../comun/datos/cobranza/adeudos';
import type { Hoja } from './hoja';

const SIN_FILAS = vacio({
  icon: icono('bar_chart'),
  title: 'Sin datos para mostrar',
  description: 'Ajusta el rango de fechas y genera el reporte',
});

let mostrada: Hoja | undefined;

function poner(hoja?: Hoja) {
  mostrada = hoja;
  escribir('total-recaudado', hoja ? formatearMoneda(hoja.total) : '—');
  escribir('transacciones', hoja?.pagos ?? '—');
  escribir('detalle-de-que', hoja?.deQue ?? '');
}

/** Empties the report's figures, so that the last ones don't pass for those of the next. */
export const olvidarHoja = () => poner();

export function detalleDe(hoja: Hoja) {
  poner(hoja);
  return hoja.enArchivo.length ? hoja.tabla : SIN_FILAS;
}

/** Shows what is overdue today, whatever days the report is about. */
export async function cargarVencido(): Promise<void> {
  const vencido = await pedirTotalVencido().catch((error) => console.warn('[Reportes] Adeudos sin cargar:', error));
  escribir('total-pendiente', vencido ? formatearMoneda(vencido.total) : '—');
  escribir('alumnos-adeudo', vencido?.alumnos ?? '—');
}

export function exportar(): void {
  if (!mostrada?.enArchivo.length) {
    mostrarNotificacion('No hay datos para exportar', 'warning');
    return;
  }
  const { nombre, titulosEnArchivo, enArchivo } = mostrada;
  descargarCsv(comoCsv(titulosEnArchivo, enArchivo), `reporte_cobranza_${nombre}_${hoy()}.csv`);
  mostrarNotificacion('Reporte exportado correctamente', 'success');
}
