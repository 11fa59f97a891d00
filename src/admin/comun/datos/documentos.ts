import { descargar } from '../../../runtime/descargas';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, texto } from '../../../runtime/registro';

const leerParametro = (nombre: string) => ({ nombre: nombre.replace(/\?$/, ''), opcional: nombre.endsWith('?') });

const leerDocumento = (crudo: Registro) => ({
  id: texto(crudo, 'id'),
  nombre: texto(crudo, 'nombre'),
  descripcion: texto(crudo, 'descripcion'),
  categoria: texto(crudo, 'categoria'),
  /** Name of an icon of the `fontawesome` kit. */
  icono: texto(crudo, 'icono'),
  parametros: (Array.isArray(crudo.parametros) ? crudo.parametros : []).map((uno) => leerParametro(String(uno))),
});

export type Documento = ReturnType<typeof leerDocumento>;

export const pedirDocumentos = () =>
  pedir('/api/documentos/catalogo', {
    leer: ({ data }) => listaDe(data, leerDocumento),
    siSeNiega: 'Error al cargar catálogo',
  });

/** Has the server make a document, saves it, and gives the name of the file. */
export const descargarDocumento = (tipo: string, params: Record<string, string>): Promise<string> =>
  descargar({
    direccion: '/api/documentos/generar',
    cuerpo: { tipo, params },
    archivo: `${tipo}.pdf`,
    nombraElServidor: true,
    siSeNiega: 'Error al generar el documento',
  });
