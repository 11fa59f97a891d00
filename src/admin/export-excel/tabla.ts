import { setImmediate } from 'node:timers/promises';
import type { CellValue, Style, Worksheet } from 'exceljs';
import type { Registro } from '../../runtime/registro';
import { arial, CENTRADO, insertarTitulo, linea, relleno, TESMOR_COLORS } from './celdas';
import type { Columna } from './columnas';
import { formatearValorCelda } from './valores';

const { primary, secondary, accent, textLight, textDark, attendanceOnTime, absence } = TESMOR_COLORS;

const porLosCuatroLados = (argb: string) => {
  const borde = linea('thin', argb);
  return { top: borde, left: borde, bottom: borde, right: borde };
};

const NORMAL = arial(10, textDark, {});
const BORDE = porLosCuatroLados('FFD3D3D3');
const FONDO_ALTERNO = relleno('FFF0F8FF');

/** Colours by words. The first that occur in a status decide: "inasistencia" and "no asistió" are absences. */
const ESTADOS: [RegExp, string][] = [
  [/retraso|retardo/, accent],
  [/falta|falt[óo]|inasistencia|no asisti[óo]/, absence],
  [/puntual|asisti[óo]|asistencia|entr[óo]|entrada|adelanto|presente/, attendanceOnTime],
];

const colorDeEstado = (valor: CellValue) => {
  const estado = String(valor ?? '').toLowerCase();
  return ESTADOS.find(([palabras]) => palabras.test(estado))?.[1];
};

/** Gives the colour of what should strike the eye. */
function colorDe(campo: string, valor: CellValue): string | undefined {
  if (campo === 'Estatus') return colorDeEstado(valor);
  return campo === 'Retraso' && Number(valor) > 0 ? accent : undefined;
}

/**
 * Gives cells their styles. Those that look alike share one: writing a style for each of 2,000 students' lessons would
 * take most of a minute. Dates have their own, since the writer adds their format to it.
 */
function prepararEstilos() {
  const estilos = new Map<string, Partial<Style>>();
  return (esAlterna: boolean, { campo, tipo }: Columna, valor: CellValue): Partial<Style> => {
    const color = colorDe(campo, valor);
    const clave = [esAlterna, tipo, color, valor instanceof Date].join();
    const estilo = estilos.get(clave) ?? {
      font: color ? arial(10, color) : NORMAL,
      border: BORDE,
      alignment: { vertical: 'middle', horizontal: tipo === 'texto' ? 'left' : 'center', wrapText: true },
      ...(esAlterna && { fill: FONDO_ALTERNO }),
    };
    estilos.set(clave, estilo);
    return estilo;
  };
}

/** Rows after which the server that runs this sees to others. */
const DE_UNA_VEZ = 1000;

export async function insertarTablaPrincipal(hoja: Worksheet, fila: number, columnas: Columna[], datos: Registro[]) {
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

  const estiloDe = prepararEstilos();
  for (const [posicion, registro] of datos.entries()) {
    if (posicion % DE_UNA_VEZ === 0) await setImmediate();
    const renglon = hoja.getRow(encabezados + 1 + posicion);
    renglon.height = 25;
    for (const [lugar, columna] of columnas.entries()) {
      const celda = renglon.getCell(lugar + 1);
      const valor = formatearValorCelda(registro[columna.campo], columna.tipo);
      celda.value = valor;
      celda.style = estiloDe(posicion % 2 === 1, columna, valor);
    }
  }
  return encabezados + datos.length + 2;
}
