import { agrupar } from '../../../../runtime/agrupar';
import { mensajeDe } from '../../../../runtime/controles';
import { mostrar } from '../../../../runtime/elementos';
import { leerFormulario } from '../../../../runtime/formulario/campos';
import { pedirCatalogo, renovarCatalogos } from '../../../comun/catalogos';
import {
  analizarLista,
  type Clase,
  type ClaseEscrita,
  type Documento,
  type Fila,
  type Informe,
} from '../../../comun/datos/importacion';
import { aprenderClases, loSeguro, PARTES, type Plantel, palabrasDe } from '../clases/clase-escrita';
import { type Pista, pistasUtiles } from '../clases/pistas';
import type { SinLeer } from '../lectura/columnas';
import { quitarContactosComunes } from './contacto-comun';
import { compararNombres } from './nombre-y-curp';
import { senalarNumerosSinCifras } from './numero-sin-cifras';
import { recontar, sigueEnSuClase } from './revision';

export async function pedirPlantel(): Promise<Plantel> {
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
  /** Sheet of the file that is under review. */
  hoja?: string | undefined;
  documento?: Documento;
  /** Names of those whom the list sets aside, and whom nobody wanted. */
  apartados?: string[];
  /** Rows that were taken for no student's, by what stands in the names' place. */
  lineas?: string[];
  plantel: Plantel;
  sinLeer: SinLeer;
  /** What else the file has that may tell the students' classes, and what of it the person has taken for that. */
  pistas: readonly Pista[];
  usadas: Set<Pista>;
  /** What the person has chosen for a class that the list names, by the name that it has there. */
  respuestas: Map<string, Partial<Clase>>;
  informe?: Informe;
  /** Set once somebody has corrected it. */
  corregida?: boolean;
  corte: AbortController;
}

const empezar = (): Revision => ({
  plantel: { Id_Grado: [], Id_Grupo: [], idTurno: [] },
  sinLeer: { columnas: [], hojas: [], claves: [] },
  pistas: [],
  usadas: new Set(),
  respuestas: new Map(),
  corte: new AbortController(),
});

let revision = empezar();

export const enRevision = (): Revision => revision;

/** Begins anew. What was under way ends, and the report of the last file goes. */
export function nuevaRevision(): void {
  revision.corte.abort();
  revision = empezar();
}

/** Gives the class that is chosen for the whole list, as far as it is. */
export const claseDeTodos = (): Partial<Clase> =>
  Object.fromEntries(Object.entries(leerFormulario('import-clase')).filter(([, codigo]) => codigo));

/** Gives a student his class: what the list and the person say of it, and of who is enrolled what he has already. */
function ponerClase(fila: Fila, escrita: ClaseEscrita, segura: Clase): void {
  const { inscrito, claseActual, claseDada } = fila;
  const conserva = PARTES.filter(
    (parte) => inscrito && !segura[parte] && escrita.posibles.some((una) => una[parte] === claseActual[parte]),
  );
  fila.claseEscrita = escrita;
  fila.clase = claseDada ?? {
    ...segura,
    ...Object.fromEntries(conserva.map((parte) => [parte, claseActual[parte]])),
  };
}

/** Gives what the file says of a student's class: in the columns that are read, and then in these clues. */
const dichosDe = ({ datos, fila }: Fila, pistas: Iterable<Pista>): string[] => [
  ...PARTES.map((parte) => datos[parte] ?? ''),
  ...[...pistas].map(({ dice }) => dice.get(fila) ?? ''),
];

/** Finds out which class each student gets, as things stand. */
export function juzgarClases(): void {
  const { informe, plantel, usadas, respuestas } = revision;
  const { clasesQueDice } = aprenderClases(plantel);
  const deTodos = claseDeTodos();
  for (const [, filas] of agrupar(informe?.filas ?? [], (fila) => dichosDe(fila, usadas).map(palabrasDe).join())) {
    const dichos = dichosDe(filas[0], usadas);
    const nombre = dichos.filter(Boolean).join(' ');
    const escrita = { nombre, posibles: clasesQueDice(dichos) };
    const segura = loSeguro(escrita.posibles, { ...deTodos, ...respuestas.get(nombre) });
    for (const fila of filas) ponerClase(fila, escrita, segura);
  }
}

/** Gives what the file has besides, and may tell the classes: nobody has taken it for that so far. */
export const pistasLibres = (): Pista[] =>
  pistasUtiles(revision.pistas, aprenderClases(revision.plantel).pareceClase).filter(
    (una) => !revision.usadas.has(una),
  );

/** Gives the line above the list, and its tab, where they name another class than the one that a student is left in. */
export function pistasDeOtraClase(filas: readonly Fila[]): Pista[] {
  const { clasesQueDice } = aprenderClases(revision.plantel);
  const nombraOtra = (pista: Pista) => {
    const dichos = (fila: Fila) => dichosDe(fila, [...revision.usadas, pista]);
    const distintas = agrupar(filas, (fila) => [...dichos(fila), ...Object.values(fila.claseActual)].join());
    return distintas.some(
      ([, [fila]]) => !clasesQueDice(dichos(fila)).some((clase) => sigueEnSuClase({ ...fila, clase })),
    );
  };
  return pistasLibres().filter((una) => una.lugar !== 'columna' && nombraOtra(una));
}

/** Takes what the school has made meanwhile. Without an answer what was there stays. */
export async function renovarPlantel(): Promise<void> {
  const esta = revision;
  await renovarCatalogos();
  esta.plantel = await pedirPlantel().catch(() => esta.plantel);
}

/** Asks for the file's report once; who turns to the list again gets the one that is there. */
export async function analizar(): Promise<Fila[]> {
  const esta = revision;
  if (!esta.documento || esta.informe) return esta.informe?.filas ?? [];
  mostrar(true, 'import-waiting');
  try {
    const [informe, plantel] = await Promise.all([analizarLista(esta.documento, esta.corte.signal), pedirPlantel()]);
    compararNombres(informe.filas);
    quitarContactosComunes(informe.filas);
    senalarNumerosSinCifras(informe.filas);
    recontar(informe);
    Object.assign(esta, { informe, plantel });
    return informe.filas;
  } catch (error) {
    const motivo = mensajeDe(error).replace(/\.$/, '');
    throw new Error(`Error al analizar el documento: ${motivo}. Por favor intenta de nuevo.`);
  } finally {
    if (esta === revision) mostrar(false, 'import-waiting');
  }
}
