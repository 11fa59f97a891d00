import { guardarHoja } from '../../../runtime/hoja';
import type { Hoja } from '../../../runtime/hoja-escrita';
import { avisar } from '../avisar';
import { hacerAparte } from './aparte';
import { type TipoDeInforme, ultimosInformes } from './informe';

const ANCHO_MAXIMO = 40;

/** Exports the last report of this kind, with all that the server says of each row. */
export async function exportarExcel(tipo: TipoDeInforme): Promise<void> {
  const informe = ultimosInformes[tipo];
  if (!informe) return avisar('Sin datos para exportar', 'warning');
  const registros = informe.registros.map(({ original }) => original);
  const campos = [...new Set(registros.flatMap(Object.keys))];
  const filas = registros.map((registro) => campos.map((campo) => registro[campo]));
  const anchoDe = (campo: string, lugar: number) =>
    filas.reduce((ancho, fila) => Math.max(ancho, String(fila[lugar] ?? '').length), campo.length) + 2;
  try {
    const hoja: Hoja = {
      nombre: 'Asistencia',
      filas: registros.length ? [campos, ...filas] : [],
      encabezado: 1,
      anchos: campos.map((campo, lugar) => Math.min(ANCHO_MAXIMO, anchoDe(campo, lugar))),
    };
    const bytes = await hacerAparte<ArrayBuffer>('/js/admin/informe-en-hoja.js', hoja);
    guardarHoja(bytes, `TESMOR_Export_${tipo}_${Date.now()}.xlsx`);
    avisar('Archivo Excel exportado con éxito', 'success');
  } catch (error) {
    console.error('[Tesmor] Hoja sin hacer:', error);
    avisar('Error exportando a Excel', 'error');
  }
}
