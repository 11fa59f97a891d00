/*
 * Manages the documents behind the assistant's answers, all under the configuration permission. An
 * upload arrives as a data URL inside the JSON body, is decoded and checked here, and goes to
 * indexar, which splits it into fragments. The trial search runs over those fragments and returns
 * what it finds, without composing an answer.
 */
import type { Area } from '../../area';
import { exito } from '../../respuestas';
import { buscarFragmentos, documentosDe, indexar, olvidarDocumento } from '../../tienda/conocimiento';
import { exigir, textoDe } from '../leer';

/** Documents that the assistant answers from. */
export const conocimientoIa: Area = ({ ruta, tienda }) => {
  const PERMISO = 'personal:configuracion';

  ruta('GET', '/api/conocimiento-ia/documentos', PERMISO, () => ({
    success: true,
    documentos: documentosDe(tienda).map(({ id, titulo, categoria, fragmentos }) => ({
      doc_id: id,
      title: titulo,
      category: categoria,
      chunk_count: fragmentos.length,
    })),
  }));

  ruta('POST', '/api/conocimiento-ia/subir', PERMISO, ({ cuerpo }) => {
    // Takes what follows the marker: "data:text/plain;base64,QUJD" yields "QUJD". Text without the
    // marker leaves an empty string, and so an empty buffer goes on to indexar.
    const [, contenido = ''] = textoDe(cuerpo.base64).split(';base64,');
    const archivo = {
      titulo: textoDe(cuerpo.titulo),
      categoria: textoDe(cuerpo.categoria, 'general'),
      nombre: textoDe(cuerpo.nombreArchivo),
      contenido: Buffer.from(contenido, 'base64'),
    };
    exigir(archivo.titulo, 'Falta el título del documento.');
    // Goes by the end of the name alone, in capitals or not: "NORMAS.PDF" passes, and a file
    // without a name is refused.
    exigir(/\.(pdf|txt|md)$/i.test(archivo.nombre), 'Solo se indexan archivos PDF, TXT o MD.');
    const { titulo, fragmentos } = indexar(tienda, archivo);
    return exito(`“${titulo}” quedó indexado en ${fragmentos.length} fragmentos.`);
  });

  ruta('DELETE', '/api/conocimiento-ia/documentos/:doc_id', PERMISO, ({ params }) => {
    olvidarDocumento(tienda, params.doc_id);
    return exito();
  });

  ruta('POST', '/api/conocimiento-ia/probar-busqueda', PERMISO, ({ cuerpo }) => {
    const pregunta = textoDe(cuerpo.query);
    exigir(pregunta, 'Escribe una pregunta.');
    return { success: true, fragmentosEncontrados: buscarFragmentos(tienda, pregunta) };
  });
};
