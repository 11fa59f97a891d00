// Stands in for the AI that finds students in whatever file a school has.
import { utils } from '@e965/xlsx';
import { abrirLibro } from './libro';

type Hallado = Record<string, unknown>;

const CURP = /[A-ZÑ]{4}\d{6}[HMX][A-ZÑ]{5}[A-Z\d]\d/i;
const CONTROL = /\b[A-Z]?\d{4,14}\b/i;
const NOMBRE = /\p{L}[\p{L}'’.-]*(?:\s+\p{L}[\p{L}'’.-]*)+/u;
const TITULO = /alumn|escuela|grupo|lista|nombre|total/i;

/** Finds a student in one line of a table, in whichever cells. */
function hallarEn(linea: string, _fila: number): Hallado[] {
  const curp = CURP.exec(linea)?.[0] ?? '';
  const resto = linea.replace(curp, ' ');
  const Nombre_Completo = NOMBRE.exec(resto)?.[0] ?? '';
  if (!Nombre_Completo || TITULO.test(resto)) return [];
  return [{ _fila, Nro_de_Control: CONTROL.exec(resto)?.[0] ?? '', Nombre_Completo, curp }];
}

/** Students of any PDF, whatever it says. */
const DE_UN_PDF: Hallado[] = [
  { Nro_de_Control: '26900001', Nombre_Completo: 'AGUILAR PEÑA DANIELA', curp: 'AUPD110203MDFGXNA2' },
  { Nro_de_Control: '26900002', Nombre_Completo: 'CASTRO LUNA EMILIO', curp: 'CALE110817HDFSNMA8', Sexo: 'M' },
  { Nro_de_Control: '', Nombre_Completo: 'IBARRA SOTO RENATA', curp: 'IASR111125MDFBTNA5' },
].map((uno, lugar) => ({ _fila: lugar + 1, ...uno }));

export function leerListaRecibida(base64: string, nombre: string): Hallado[] {
  if (/\.pdf$/i.test(nombre)) return DE_UN_PDF;
  const { SheetNames, Sheets } = abrirLibro(base64, nombre);
  return SheetNames.flatMap((hoja) => {
    const filas = utils.sheet_to_json<unknown[]>(Sheets[hoja] ?? {}, { header: 1, range: 0 });
    return filas.flatMap((fila, lugar) => hallarEn(fila.join(' '), lugar + 1));
  });
}
