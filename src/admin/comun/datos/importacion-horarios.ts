import { comoDataUrl } from '../../../runtime/archivos';
import { dia } from '../../../runtime/datos/dia';
import type { Opcion } from '../../../runtime/formulario/opciones';
import { aligerar } from '../../../runtime/foto';
import type { SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, esRegistro, idDe, listaDe, numero, type Registro, texto } from '../../../runtime/registro';
import { leerClase } from './clase';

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

/** Entry that a timetable has already, with its name: "Biología, lunes de 07:00 a 07:50". */
export interface Existente {
  id: string;
  nombre: string;
}

const leerReemplazo = (crudo: Registro, leer: (existente: Registro) => Existente) => ({
  ...leerClase(crudo),
  nuevas: numero(crudo, 'Nuevas') ?? 0,
  reemplazadas: listaDe(crudo.Reemplazadas, leer),
  restantes: listaDe(crudo.Restantes, leer),
});

/** Week of a class of students: what a file brings for it, what that replaces, and what there is besides. */
export type Reemplazo = ReturnType<typeof leerReemplazo>;

/** What a file replaces, of its own classes and of others. Lessons belong to a school year. */
export interface Relevo {
  idCiclo: string;
  ciclo: string;
  inicio: string;
  fin: string;
  grupos: Reemplazo[];
}

/** Asks what a file would take the place of. A server that can't tell names nothing. */
export async function pedirRelevos(
  semana: Semana,
  horarios: readonly Fila[],
  leer: (existente: Registro) => Existente,
): Promise<Relevo[]> {
  const leerRelevo = (crudo: Registro): Relevo => ({
    idCiclo: idDe(crudo.Id_Ciclo),
    ciclo: texto(crudo, 'Nombre_Ciclo'),
    inicio: dia(crudo, 'Fecha_Inicio'),
    fin: dia(crudo, 'Fecha_Fin'),
    grupos: listaDe(crudo.Grupos, (grupo) => leerReemplazo(grupo, leer)),
  });
  try {
    return await pedir(`/api/${semana}/ia-revisar`, {
      cuerpo: { horarios },
      leer: ({ data }) => listaDe(data, leerRelevo),
    });
  } catch (error) {
    if ((error as Partial<SinRespuesta>).estado === 404) return [];
    throw error;
  }
}

/** Where the entries of a file go. */
export interface Destino {
  /** School year that was chosen. Its name is for servers that don't know it by its id. */
  idCiclo?: string;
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
