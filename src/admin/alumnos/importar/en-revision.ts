import { mensajeDe } from '../../../runtime/controles';
import { mostrar } from '../../../runtime/elementos';
import { pedirCatalogo } from '../../comun/catalogos';
import { analizarLista, type Documento, type Fila, type Informe } from '../../comun/datos/importacion';
import { type ClasesDelPlantel, hayClasesPorElegir } from './clase-escrita';
import { quitarContactosComunes } from './contacto-comun';
import { compararNombres } from './nombre-y-curp';
import { hayNumerosSinCifras } from './numero-sin-cifras';
import { recontar } from './revision';

export async function pedirClases(): Promise<ClasesDelPlantel> {
  const [Id_Grado, Id_Grupo, idTurno] = await Promise.all([
    pedirCatalogo('grados'),
    pedirCatalogo('grupos'),
    pedirCatalogo('turnos'),
  ]);
  return { Id_Grado, Id_Grupo, idTurno };
}

/** File under review, from its choice until another one is chosen or the panel is closed. */
interface Revision {
  archivo?: File;
  /** Sheet of the file that is under review, and those that have yet to be. */
  hoja?: string | undefined;
  hojas?: string[];
  documento?: Documento;
  /** Names of those whom the list sets aside, and whom nobody wanted. */
  apartados?: string[];
  /** Classes of the school; without them the list's are sent as they are written. */
  plantel?: ClasesDelPlantel | undefined;
  informe?: Informe;
  /** Set once somebody has corrected it. */
  corregida?: boolean;
  corte: AbortController;
}

let revision: Revision = { corte: new AbortController() };

export const enRevision = (): Revision => revision;

/** Begins anew. What was under way ends, and the report of the last file goes. */
export function nuevaRevision(): void {
  revision.corte.abort();
  revision = { corte: new AbortController() };
}

/** Asks for the file's report once; who turns to the list again gets the one that is there. */
export async function analizar(): Promise<Fila[]> {
  const esta = revision;
  if (!esta.documento || esta.informe) return esta.informe?.filas ?? [];
  mostrar(true, 'import-waiting');
  try {
    const [informe, plantel] = await Promise.all([
      analizarLista(esta.documento, esta.corte.signal),
      pedirClases().catch(() => undefined), // the server refuses what it doesn't know
    ]);
    esta.plantel = plantel;
    compararNombres(informe.filas);
    quitarContactosComunes(informe.filas);
    hayNumerosSinCifras(informe.filas);
    if (plantel) hayClasesPorElegir(informe.filas, plantel);
    recontar(informe);
    esta.informe = informe;
    return informe.filas;
  } catch (error) {
    const motivo = mensajeDe(error).replace(/\.$/, '');
    throw new Error(`Error al analizar el documento: ${motivo}. Por favor intenta de nuevo.`);
  } finally {
    if (esta === revision) mostrar(false, 'import-waiting');
  }
}
