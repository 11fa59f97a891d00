import { comoDataUrl } from '../../../runtime/archivos';
import type { Opcion } from '../../../runtime/formulario/opciones';
import { aligerar } from '../../../runtime/foto';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, esRegistro, idDe, listaDe, type Registro, texto } from '../../../runtime/registro';

/** One entry as it was read in the file. It goes back whole, with whatever only the server knows of it. */
export type Fila = Registro;

/** Choices for a row's fields, by the server's names: `grupos`, `materias`. */
export type Catalogos = Record<string, Opcion[]>;

export interface Lectura {
  catalogos: Catalogos;
  filas: Fila[];
}

const ANALISIS_MS = 180_000;
const LOTE_MS = 120_000;

const leerOpcion = (crudo: Registro): Opcion => {
  const id = idDe(crudo.id);
  return { id, nombre: texto(crudo, 'nombre'), distintivo: id };
};

const leerCatalogos = (crudo: unknown): Catalogos =>
  Object.fromEntries(
    Object.entries(esRegistro(crudo) ? crudo : {}).map(([nombre, opciones]) => [nombre, listaDe(opciones, leerOpcion)]),
  );

/** Timetable that is meant: the hours of the school, or those of the classes. */
export type Semana = 'horarios' | 'horarios-clases';

/** Has the server read a timetable in a file. */
export async function analizar(semana: Semana, elegido: File, corte: AbortSignal): Promise<Lectura> {
  const archivo = await aligerar(elegido);
  return pedir(`/api/${semana}/ia-analizar`, {
    cuerpo: {
      base64: (await comoDataUrl(archivo)).split(',')[1] ?? '',
      nombreArchivo: archivo.name,
      mimeType: archivo.type,
    },
    corte,
    plazo: ANALISIS_MS,
    leer: ({ catalogos, horarios }) => ({
      catalogos: leerCatalogos(catalogos),
      filas: listaDe(horarios, (fila) => fila),
    }),
    siSeNiega: 'Error procesando el archivo con IA',
  });
}

/** Where the entries of a file go. */
export interface Destino {
  /** Name of the school year. */
  periodoEscolar?: string;
  /** Ids of what makes way for them. */
  ceden?: string[];
}

/** Creates all entries together, and gives how many were created. */
export const implementar = (
  semana: Semana,
  horarios: readonly Fila[],
  destino: Destino,
  siSeNiega: string,
): Promise<number> =>
  pedir(`/api/${semana}/ia-implementar`, {
    cuerpo: { horarios, ...destino },
    plazo: LOTE_MS,
    leer: ({ creados }) => (esLista(creados) && creados.length) || horarios.length,
    siSeNiega,
  });
