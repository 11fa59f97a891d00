import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Worksheet } from 'exceljs';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { arial, CENTRADO, enmarcar, TESMOR_COLORS, unir } from './celdas';
import { obtenerDescripcionTipoReporte } from './columnas';
import type { OpcionesReporte } from './export-excel.server';
import { formatearFecha } from './valores';

/** Path of the logo, which lies beside the folder from which the server runs this. */
const LOGO = join(__dirname, '../IMG/LOGO.png');
/** Room for the logo, in pixels. */
const CAJA_DEL_LOGO = { ancho: 100, alto: 80 };

/** Inserts the logo as large as its room allows. A PNG tells its proportions in its first bytes. */
async function insertarLogo(hoja: Worksheet) {
  const png = await readFile(LOGO);
  const [ancho, alto] = [png.readUInt32BE(16), png.readUInt32BE(20)];
  const escala = Math.min(CAJA_DEL_LOGO.ancho / ancho, CAJA_DEL_LOGO.alto / alto);
  const imagen = hoja.workbook.addImage({ base64: png.toString('base64'), extension: 'png' });
  hoja.addImage(imagen, { tl: { col: 0.2, row: 0.2 }, ext: { width: ancho * escala, height: alto * escala } });
  hoja.getRow(1).height = 60;
}

export async function insertarEncabezado(hoja: Worksheet, { titulo, subtitulo }: OpcionesReporte) {
  await insertarLogo(hoja).catch((error) =>
    console.warn('Advertencia: No se pudo cargar el logo para el reporte Excel. Verifique la ruta.', error),
  );
  const { primary, secondary, textDark } = TESMOR_COLORS;
  const alignment = { horizontal: 'center' } as const;
  unir(hoja, 'C1:L1', 'TESMOR', { font: arial(22, primary), alignment: CENTRADO });
  unir(hoja, 'C2:L2', titulo, { font: arial(16, secondary), alignment });
  unir(hoja, 'C3:L3', subtitulo, { font: arial(12, textDark, { italic: true }), alignment });
  return 5;
}

function describirPeriodo({ fechaInicio, fechaFin }: OpcionesReporte) {
  const [inicio, fin] = [formatearFecha(fechaInicio), formatearFecha(fechaFin)];
  if (inicio && fin) return `Del ${inicio} al ${fin}`;
  if (inicio) return `Desde el ${inicio}`;
  return fin ? `Hasta el ${fin}` : 'Sin fechas definidas';
}

export function insertarInformacionPeriodo(hoja: Worksheet, fila: number, opciones: OpcionesReporte) {
  const { primary, backgroundLight } = TESMOR_COLORS;
  enmarcar(hoja, { fila, fondo: backgroundLight, color: primary });
  const rotular = (direccion: string, rotulo: string) => {
    const celda = hoja.getCell(direccion);
    celda.value = rotulo;
    // Where the label's column is narrow, it reaches into the empty one before it.
    celda.style = { ...celda.style, font: arial(11, primary), alignment: { horizontal: 'right', vertical: 'middle' } };
  };
  const dato = { font: arial(11), alignment: { vertical: 'middle', shrinkToFit: true } } as const;
  rotular(`B${fila}`, 'Período del reporte:');
  unir(hoja, `C${fila}:E${fila}`, describirPeriodo(opciones), dato);
  rotular(`G${fila}`, 'Tipo de reporte:');
  unir(hoja, `H${fila}:J${fila}`, obtenerDescripcionTipoReporte(opciones.tipoReporte), dato);
  rotular(`B${fila + 1}`, 'Fecha de generación:');
  unir(hoja, `C${fila + 1}:E${fila + 1}`, enLaEscuela().toLocaleString('es-MX'), dato);
  for (const una of [fila, fila + 1]) hoja.getRow(una).height = 25;
  return fila + 3;
}
