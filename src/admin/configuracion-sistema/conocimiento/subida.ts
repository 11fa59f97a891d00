import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { campoPorId } from '../../../runtime/elementos';
import { conMayuscula } from '../../../runtime/formato/palabras';
import { revisarArchivo } from '../../../runtime/formulario/archivo';
import { llenarFormulario } from '../../../runtime/formulario/campos';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { subirDocumento } from '../../comun/datos/conocimiento';

const FORMULARIO = 'subir-documento';

/** Makes a title of a file's name: "Informe final 2025" of "Informe_final-2025.PDF". */
export const tituloDe = (archivo: string): string =>
  conMayuscula(
    archivo
      .replace(/\.[^.]*$/, '')
      .replace(/[_-]/g, ' ')
      .trim(),
  );

/** Prepares the form that hands a document to the assistant. */
export function prepararSubida(alIndexar: () => unknown): void {
  const [titulo, documento] = [campoPorId('documento-titulo'), campoPorId('documento-archivo')];
  const elegido = () => documento.files?.[0];
  documento.addEventListener('input', async () => {
    const archivo = await revisarArchivo(documento);
    if (archivo && !titulo.value.trim()) titulo.value = tituloDe(archivo.name);
  });
  prepararFormulario(FORMULARIO, {
    mientras: 'Procesando RAG...',
    async guardar({ titulo = '', categoria = '' }, { archivo }) {
      if (!archivo) throw new Error('Selecciona o arrastra un archivo primero.');
      const mensaje = await subirDocumento({ titulo, categoria }, archivo);
      mostrarNotificacion('¡Documento Indexado!', 'success', { texto: mensaje });
      if (elegido() === archivo) llenarFormulario(FORMULARIO); // it takes minutes: the next one may be there already
      void alIndexar();
    },
  });
}
