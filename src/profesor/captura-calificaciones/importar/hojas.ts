// A teacher's workbook has a sheet for each group, or for each period with the same students: only the teacher knows which of
// them holds these grades.
import type { WorkSheet } from '@e965/xlsx';
import { TIPO_EXCEL } from '../../../runtime/hoja';
import { SinRespuesta } from '../../../runtime/peticiones/contestacion';

/** A workbook with several sheets. */
export interface Libro {
  hojas: string[];
  /** Gives a workbook that has this sheet alone. */
  soloCon: (hoja: string) => File;
}

/** A sheet's cells stand beside data of its own, whose names begin with "!". */
const diceAlgo = (hoja: WorkSheet = {}): boolean => Object.keys(hoja).some((clave) => !clave.startsWith('!'));

/** Opens a workbook if people see several sheets in it that hold anything. The service reads all other documents as they are. */
export async function abrirLibro(archivo: File): Promise<Libro | undefined> {
  if (!/\.xlsx?$/i.test(archivo.name)) return undefined;
  const { read, write } = await import('@e965/xlsx').catch(() => {
    throw new SinRespuesta();
  });
  try {
    const bytes = new Uint8Array(await archivo.arrayBuffer());
    const { SheetNames, Sheets, Workbook } = read(bytes, { type: 'array', cellFormula: false, cellNF: true });
    const hojas = SheetNames.filter((hoja, lugar) => diceAlgo(Sheets[hoja]) && !Workbook?.Sheets?.[lugar]?.Hidden);
    const soloCon = (hoja: string) => {
      const libro = { SheetNames: [hoja], Sheets: { [hoja]: Sheets[hoja] ?? {} } };
      const contenido = new Uint8Array(write(libro, { type: 'array', bookType: 'xlsx', compression: true }));
      return new File([contenido], archivo.name.replace(/\.xls$/i, '.xlsx'), { type: TIPO_EXCEL });
    };
    return hojas.length > 1 ? { hojas, soloCon } : undefined;
  } catch (error) {
    console.warn('[Calificaciones] Libro sin abrir:', error);
    return undefined;
  }
}
