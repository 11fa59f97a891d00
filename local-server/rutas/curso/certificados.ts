import codificar from 'qr';
import { html } from '../../../src/pages/html';
import { formatearFecha, leerMomento } from '../../../src/runtime/formato/fecha';
import type { Area } from '../../area';
import { documento } from '../../paginas/documento';
import { Rechazo } from '../../respuestas';
import type { Certificado } from '../../tienda/curso';

const BORDE = 2;
const LADO = 120;
const LADO_MAXIMO = 1000;
/** Characters that fit into a code. */
const TEXTO_MAXIMO = 2000;

/** Draws a code of about this width: each of its squares takes whole points. */
function dibujar(texto: string, lado: number): Uint8Array {
  const opciones = { ecc: 'medium', border: BORDE } as const;
  const cuadros = codificar(texto, 'raw', opciones).length;
  return codificar(texto, 'gif', { ...opciones, scale: Math.max(1, Math.round(lado / cuadros)) });
}

const valido = ({ nombre, horas, fecha, folio }: Certificado) => html`
<h1>Certificado válido</h1>
<p><strong>${nombre}</strong> acreditó ${horas} horas del curso Brivanta el ${formatearFecha(leerMomento(fecha))}.</p>
<p>Folio: ${folio}</p>`;

const desconocido = (folio: string) => html`
<h1>No encontramos este certificado</h1>
<p>Ningún certificado tiene el folio «${folio}». Compáralo con el que está impreso.</p>`;

/** Lets others check a certificate of the online course: its QR code, and the page that this opens. */
export const certificadosDelCurso: Area = ({ ruta, curso }) => {
  ruta('GET', '/v1/create-qr-code/', 'publico', ({ consulta: { data = '', size = '' }, respuesta }) => {
    if (!data || Buffer.byteLength(data) > TEXTO_MAXIMO)
      throw new Rechazo('DATOS_INVALIDOS', `El código lleva de 1 a ${TEXTO_MAXIMO} caracteres.`);
    const lado = Math.min(LADO_MAXIMO, Number.parseInt(size, 10) || LADO);
    return respuesta.type('image/gif').send(Buffer.from(dibujar(data, lado)));
  });

  ruta('GET', '/verificar-certificado', 'publico', ({ consulta, respuesta }) => {
    const folio = (consulta.folio ?? '').trim();
    const certificado = curso.certificado(folio);
    return respuesta
      .code(certificado ? 200 : 404)
      .type('text/html')
      .send(
        documento({
          lang: 'es-MX',
          titulo: 'Verificar certificado - Brivanta',
          contenido: certificado ? valido(certificado) : desconocido(folio),
        }),
      );
  });
};
