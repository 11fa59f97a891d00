// The documents that the assistant answers from.
import { comoDataUrl, senasDe } from '../../../runtime/archivos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, texto } from '../../../runtime/registro';
import { crearUnaVez } from '../../../runtime/una-vez/crear';

const RAIZ = '/api/conocimiento-ia';

/** Time for a long document on a slow line, which is then read and split. */
const PLAZO_MS = 300_000;

const leerDocumento = (crudo: Registro) => ({
  id: idDe(crudo.doc_id),
  titulo: texto(crudo, 'title'),
  categoria: texto(crudo, 'category'),
  fragmentos: numero(crudo, 'chunk_count') ?? 0,
});

export type Documento = ReturnType<typeof leerDocumento>;

export const pedirDocumentos = () =>
  pedir(`${RAIZ}/documentos`, {
    leer: ({ documentos }) => listaDe(documentos, leerDocumento),
    siSeNiega: 'Error consultando documentos.',
    siNadieContesta: 'El microservicio de IA no está disponible en este momento.',
  });

type Ficha = Pick<Documento, 'titulo' | 'categoria'>;

/** Hands a document over, once. */
export const subirDocumento = ({ titulo, categoria }: Ficha, archivo: File) =>
  crearUnaVez({
    que: ['documento', titulo, categoria, senasDe(archivo)],
    iguales: async () =>
      (await pedirDocumentos()).filter((uno) => uno.titulo === titulo && uno.categoria === categoria),
    hacer: async (hecho) =>
      hecho
        ? ''
        : pedir(`${RAIZ}/subir`, {
            cuerpo: { titulo, categoria, base64: await comoDataUrl(archivo), nombreArchivo: archivo.name },
            plazo: PLAZO_MS,
            siSeNiega: 'No se pudo indexar el documento.',
            siNadieContesta: 'No se pudo contactar al servidor.',
          }),
  });

export const eliminarDocumento = (id: string) =>
  pedir(`${RAIZ}/documentos/${encodeURIComponent(id)}`, {
    metodo: 'DELETE',
    siSeNiega: 'No se pudo eliminar.',
    siNadieContesta: 'Error al procesar la eliminación.',
  });

const leerFragmento = (crudo: Registro) => ({
  titulo: texto(crudo, 'title'),
  /** From 0 to 1. */
  relevancia: numero(crudo, 'score') ?? 0,
  contenido: texto(crudo, 'content'),
});

/** Asks what the assistant would find for a question. */
export const probarBusqueda = (query: string) =>
  pedir(`${RAIZ}/probar-busqueda`, {
    cuerpo: { query },
    leer: ({ fragmentosEncontrados }) => listaDe(fragmentosEncontrados, leerFragmento),
    siSeNiega: 'Error al consultar simulador.',
    siNadieContesta: 'Error de conexión con el servicio RAG.',
  });
