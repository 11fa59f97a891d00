import { descargarHoja } from '../../../runtime/hoja';
import { avisar } from '../avisar';
import { datosCache, type TipoDeInforme } from './informe';

const ANCHO_MAXIMO = 40;

/** The last report of this kind with all that the server says of each row, as it came. */
export async function exportarExcel(tipo: TipoDeInforme): Promise<void> {
  const informe = datosCache[tipo];
  if (!informe) return avisar('Sin datos para exportar', 'warning');
  const registros = informe.registros.map(({ original }) => original);
  const campos = [...new Set(registros.flatMap(Object.keys))];
  const filas = registros.map((registro) => campos.map((campo) => registro[campo]));
  const anchoDe = (campo: string, lugar: number) =>
    filas.reduce((ancho, fila) => Math.max(ancho, String(fila[lugar] ?? '').length), campo.length) + 2;
  try {
    await descargarHoja({
      archivo: `TESMOR_Export_${tipo}_${Date.now()}.xlsx`,
      nombre: 'Asistencia',
      filas: registros.length ? [campos, ...filas] : [],
      encabezado: 1,
      anchos: campos.map((campo, lugar) => Math.min(ANCHO_MAXIMO, anchoDe(campo, lugar))),
    });
    avisar('Archivo Excel exportado con éxito', 'success');
  } catch (error) {
    console.error('[Tesmor] Hoja sin hacer:', error);
    avisar('Error exportando a Excel', 'error');
  }
}
