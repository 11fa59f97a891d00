import { mensajeDe } from '../../../runtime/controles';
import type { RegistroDeAsistencia } from '../../comun/datos/reportes';
import { avisar } from '../avisar';
import { enEspera } from '../espera';

export type TipoDeInforme = 'general' | 'alumno' | 'grupo';

export const SIN_REGISTROS = 'Sin registros en el periodo';

/** Column of a report, on the page and in the file. */
export interface ColumnaDeInforme {
  papel?: 'nombre' | 'estado';
  titulo: string;
  texto: (registro: RegistroDeAsistencia) => string;
}

export interface Informe {
  tipo: TipoDeInforme;
  titulo: string;
  /** Further datum of the student whom it is about: "No. control: 2301". */
  dato?: string;
  columnas: ColumnaDeInforme[];
  fechaInicio: string;
  fechaFin: string;
  /** Name of whom it is about, if not the whole school. */
  de?: string;
  registros: RegistroDeAsistencia[];
}

/** The last report of each kind, which can be exported as long as the page is open. */
export const ultimosInformes: Partial<Record<TipoDeInforme, Informe>> = {};

/** Asks for a report. Gives nothing where it failed, which is told, or where another one was asked for meanwhile. */
export async function pedirInforme<Dato>(mientras: string, pedir: (corte: AbortSignal) => Promise<Dato>) {
  try {
    return await enEspera('informe', mientras, pedir);
  } catch (error) {
    console.warn('[Tesmor] Informe sin datos:', error);
    avisar('Error al cargar datos del plantel', 'error', mensajeDe(error));
    return undefined;
  }
}
