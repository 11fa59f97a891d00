import type { Cell, Worksheet } from 'exceljs';
import type { Registro } from '../../runtime/registro';
import { arial, CENTRADO, insertarTitulo, linea, relleno, TESMOR_COLORS } from './celdas';
import type { Columna } from './columnas';
import { formatearValorCelda, type TipoValor } from './valores';

const { primary, secondary, accent, textLight, textDark, attendanceOnTime, absence } = TESMOR_COLORS;

const porLosCuatroLados = (argb: string) => {
  const borde = linea('thin', argb);
  return { top: borde, left: borde, bottom: borde, right: borde };
};

const FUENTE = arial(10, textDark, {});
const resaltada = (color: string) => arial(10, color);
const BORDE = porLosCuatroLados('FFD3D3D3');
const FONDO_ALTERNO = relleno('FFF0F8FF');

/** Colours by words. The first that occur in a status decide: "inasistencia" and "no asistió" are absences. */
const ESTADOS: [RegExp, string][] = [
  [/retraso|retardo/, accent],
  [/falta|falt[óo]|inasistencia|no asisti[óo]/, absence],
  [/puntual|asisti[óo]|asistencia|entr[óo]|entrada|adelanto|presente/, attendanceOnTime],
];

function aplicarFormatoCelda(celda: Cell, tipo: TipoValor, esAlterna: boolean) {
  celda.style = {
    font: FUENTE,
    border: BORDE,
    alignment: { vertical: 'middle', horizontal: tipo === 'texto' ? 'left' : 'center', wrapText: true },
    ...(esAlterna && { fill: FONDO_ALTERNO }),
  };
}

function aplicarFormatoCondicionalEstado(celda: Cell) {
  const estado = String(celda.value ?? '').toLowerCase();
  const [, color] = ESTADOS.find(([palabras]) => palabras.test(estado)) ?? [];
  if (color) celda.font = resaltada(color);
}

export function insertarTablaPrincipal(hoja: Worksheet, fila: number, columnas: Columna[], datos: Registro[]) {
  insertarTitulo(hoja, fila, 'REGISTRO DETALLADO DE ASISTENCIAS', primary, 35);

  const encabezados = fila + 1;
  for (const [lugar, { titulo }] of columnas.entries()) {
    const celda = hoja.getCell(encabezados, lugar + 1);
    celda.value = titulo;
    celda.style = {
      fill: relleno(secondary),
      font: arial(11, textLight),
      alignment: { ...CENTRADO, wrapText: true },
      border: porLosCuatroLados(primary),
    };
  }
  hoja.getRow(encabezados).height = 30;
  hoja.pageSetup.printTitlesRow = `${encabezados}:${encabezados}`;

  for (const [posicion, registro] of datos.entries()) {
    const renglon = hoja.getRow(encabezados + 1 + posicion);
    renglon.height = 25;
    for (const [lugar, { campo, tipo }] of columnas.entries()) {
      const celda = renglon.getCell(lugar + 1);
      celda.value = formatearValorCelda(registro[campo], tipo);
      aplicarFormatoCelda(celda, tipo, posicion % 2 === 1);
      if (campo === 'Estatus') aplicarFormatoCondicionalEstado(celda);
      if (campo === 'Retraso' && Number(celda.value) > 0) celda.font = resaltada(accent);
    }
  }
  return encabezados + datos.length + 2;
}
