import type { AlumnoDeLista, DatosDeLista } from '../../comun/datos/importacion';
import { type Celdas, type Columnas, normalizarEncabezado } from './columnas';

/** Gives a cell's text. In what was copied out of a PDF the accents stand beside their letters. */
const leerCelda = (celda: unknown) =>
  String(celda ?? '')
    .normalize()
    .trim();

/** Reads a row's known columns. Where two hold the same field, an empty cell never takes the place of a value. */
function leerCeldas(fila: readonly unknown[], columnas: Columnas): DatosDeLista {
  const datos: DatosDeLista = {};
  for (const [lugar, campo] of columnas) datos[campo] = leerCelda(fila[lugar]) || datos[campo] || '';
  return datos;
}

const apellidosDe = ({ Apellidos_Juntos, ApPaterno, ApMaterno }: DatosDeLista) =>
  Apellidos_Juntos || [ApPaterno, ApMaterno].filter(Boolean).join(' ');

/** Tells whether the column of the names repeats the surnames, as some lists do. */
function traeApellidos(datos: DatosDeLista): boolean {
  const apellidos = normalizarEncabezado(apellidosDe(datos));
  return apellidos !== '' && normalizarEncabezado(datos.Nombre).includes(apellidos);
}

/** Names that are no student's: repeated headings, and the line below the list that counts the students. */
const NO_ES_ALUMNO = /nombre|alumno|total/;

const esAlumno = ({ Nro_de_Control, curp, Nombre_Completo = '' }: DatosDeLista) =>
  !NO_ES_ALUMNO.test(normalizarEncabezado(Nombre_Completo)) &&
  Boolean(Nro_de_Control || curp || Nombre_Completo.length > 2);

/** Reads the students of a sheet, from this row on. */
export function leerFilas(filas: Celdas, columnas: Columnas, desde: number): AlumnoDeLista[] {
  const leidas = filas
    .map((fila, lugar) => ({ ...leerCeldas(fila, columnas), _fila: lugar + 1 }))
    .slice(desde)
    .filter(({ _fila, ...datos }) => Object.values(datos).some(Boolean));
  const conApellidos = leidas.filter(traeApellidos).length > leidas.length / 2;
  return leidas
    .map((datos) => {
      const enPartes = conApellidos ? datos.Nombre : [apellidosDe(datos), datos.Nombre].filter(Boolean).join(' ');
      return { ...datos, Nombre_Completo: datos.Nombre_Completo || enPartes || '' };
    })
    .filter(esAlumno);
}
