/*
 * Follows one large text file through its whole life over the API: upload, listing, search and
 * removal. The only line worth finding stands at the very start, and filler brings the file to the
 * wanted size. The steps build on each other, since the search needs the upload and the last check
 * needs the removal.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

const MB = 2 ** 20;
/** A busy computer takes a while for such a file. */
const PACIENCIA = 120_000;

test(
  'a rulebook of 24 MB is split, and found by the words of a question; a larger one is refused',
  async () => {
    const admin = (await abrirPrueba()).como('admin', 'personal');
    const subir = (megas: number) => {
      const texto = 'Las agujetas del uniforme son moradas.\n'.padEnd(
        megas * MB,
        'Artículo de relleno del reglamento.\n',
      );
      // In latin1 each character takes one byte, so the padded length is also the file's size. In
      // UTF-8 the accented letters of the filler would add to it.
      const base64 = `data:text/plain;base64,${Buffer.from(texto, 'latin1').toString('base64')}`;
      const cuerpo = { titulo: 'Uniforme', categoria: 'reglamento', nombreArchivo: 'uniforme.txt', base64 };
      return admin.pedir('POST', '/api/conocimiento-ia/subir', cuerpo);
    };
    expect(await subir(24)).toMatchObject({ estado: 200 });
    expect(await subir(26)).toMatchObject({ success: false });
    const { documentos } = await admin.pedir('GET', '/api/conocimiento-ia/documentos');
    expect(documentos[0]).toMatchObject({ title: 'Uniforme' });
    // 24 MB are 25,165,824 characters, so this holds only if a fragment averages less than about
    // 2,517.
    expect(documentos[0].chunk_count).toBeGreaterThan(10_000);

    // Singular and in capitals, while the file says "agujetas": the search must bridge both.
    const query = '¿De qué color es la AGUJETA?';
    const buscar = () => admin.pedir('POST', '/api/conocimiento-ia/probar-busqueda', { query });
    const [hallado] = (await buscar()).fragmentosEncontrados;
    expect(hallado).toMatchObject({ title: 'Uniforme', content: expect.stringContaining('agujetas del uniforme') });
    await admin.pedir('DELETE', `/api/conocimiento-ia/documentos/${documentos[0].doc_id}`);
    expect(await buscar()).toMatchObject({ fragmentosEncontrados: [] });
  },
  PACIENCIA,
);
