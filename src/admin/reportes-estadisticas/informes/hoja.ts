import { guardarHoja } from '../../../runtime/hoja';
import type { Hoja } from '../../../runtime/hoja-escrita';
import { avisar } from '../avisar';
import { hacerAparte } from './aparte';
import { type TipoDeInforme, ultimosInformes } from './informe';

/** Exports the last report of this kind, with all that the server says of each row. */
export async function exportarExcel(tipo: TipoDeInforme): Promise<void> {
  const informe = ultimosInformes[tipo];
  if (!informe) return avisar('Sin datos para exportar', 'warning');
  const registros = informe.registros.map(({ original }) => original);
  const campos = [...new Set(registros.flatMap(Object.keys))];
  const filas = registros.map((registro) => campos.map((campo) => registro[campo]));
  try {
    const hoja: Hoja = {
      nombre: 'Asistencia',
      filas: registros.length ? [campos, ...filas] : [],
      encabezado: 1,
      anchos: campos.map(() => 8),
    };
    const bytes = await hacerAparte<ArrayBuffer>('/js/admin/informe-en-hoja.js', hoja);
    guardarHoja(bytes, `TESMOR_Export_${tipo}_${Date.now()}.xlsx`);
    avisar('Archivo Excel exportado con éxito', 'success');
  } catch (error) {
    console.error('[Tesmor] Hoja sin hacer:', error);
    avisar('Error exportando a Excel', 'error');
  }
}
