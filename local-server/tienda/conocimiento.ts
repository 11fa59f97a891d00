// The documents that the assistant answers from: split into fragments, and searched by the words of a question.
import { decodificar } from '../../src/runtime/archivos';
import { normalizarTextoBusqueda } from '../../src/runtime/formato/busqueda';
import { Rechazo } from '../respuestas';
import { registrosDeTema } from './temas';
import type { Tienda } from './tienda';

interface Fragmento {
  texto: string;
  /** The text as it is searched. */
  buscable: string;
}

interface Documento {
  id: string;
  titulo: string;
  categoria: string | null;
  fragmentos: Fragmento[];
}

const LARGO = 400;
const MAXIMO = 25 * 2 ** 20;

/** Stands for the text of any PDF: this server reads none. */
const DE_UN_PDF = [
  'El alumno debe portar su credencial dentro del plantel y mostrarla a quien se la pida.',
  'Los trámites escolares se hacen en control escolar, de lunes a viernes, de 8:00 a 14:00.',
];

const REGLAMENTO = [
  'Cada alumno tiene derecho a tres faltas justificadas por mes, con comprobante entregado en los tres días siguientes.',
  'La puerta cierra diez minutos después de la hora de entrada. Quien llega más tarde entra con retardo.',
  'El uso del teléfono en clase requiere el permiso del docente.',
];
const BECAS = [
  'Las becas se solicitan en agosto y en enero, con promedio mínimo de 8.5 y sin materias reprobadas.',
  'La colegiatura se paga en los primeros diez días del mes; después causa recargo.',
];

const enFragmento = (texto: string): Fragmento => ({ texto, buscable: normalizarTextoBusqueda(texto) });

/** Parts a text into fragments. Sentences stay whole, as long as one fits. */
function partir(texto: string): string[] {
  const fragmentos: string[] = [];
  let actual = '';
  // Takes a sentence with its closing marks; one of more than 400 characters comes in pieces of up
  // to 400. A dot within a number ends a match, too: 8.5 gives a piece that ends in "8." and
  // another that begins with 5, and they join again unless the fragment is full in between.
  for (const [frase] of texto.matchAll(/[^.?!\n]{1,400}[.?!\n]*/g)) {
    // Two sentences of 250 and 200 characters make 450, more than LARGO, so the first becomes a
    // fragment by itself. The check for an empty `actual` keeps a long first sentence from pushing
    // an empty fragment.
    if (actual && actual.length + frase.length > LARGO) {
      fragmentos.push(actual);
      actual = '';
    }
    actual += frase;
  }
  // What has gathered since the last push is added here. Blanks trim to nothing and are dropped,
  // so the result can be empty, which indexar refuses.
  return [...fragmentos, actual].map((uno) => uno.trim()).filter(Boolean);
}

/** The documents, the newest first. */
export const documentosDe = registrosDeTema('conocimiento', (): Documento[] => [
  { id: 'becas-2026', titulo: 'Becas y pagos', categoria: 'becas', fragmentos: BECAS.map(enFragmento) },
  { id: 'reglamento-2026', titulo: 'Reglamento escolar', categoria: null, fragmentos: REGLAMENTO.map(enFragmento) },
]);

interface Archivo {
  titulo: string;
  categoria: string;
  nombre: string;
  contenido: Buffer;
}

export function indexar(tienda: Tienda, { titulo, categoria, nombre, contenido }: Archivo): Documento {
  // Counts bytes and comes before the decoding, so a file that is too large isn't turned into text
  // first.
  if (contenido.length > MAXIMO) throw new Rechazo('DATOS_INVALIDOS', 'El documento pasa de 25 MB.');
  const textos = /\.pdf$/i.test(nombre) ? DE_UN_PDF : partir(decodificar(contenido));
  if (!textos.length) throw new Rechazo('DATOS_INVALIDOS', 'El documento no tiene texto.');
  const documento = { id: `doc-${tienda.nuevoId()}`, titulo, categoria, fragmentos: textos.map(enFragmento) };
  // Put in front to keep the newest first. This relies on documentosDe giving the same array at
  // each call.
  documentosDe(tienda).unshift(documento);
  return documento;
}

export function olvidarDocumento(tienda: Tienda, id: string): void {
  const documentos = documentosDe(tienda);
  const lugar = documentos.findIndex((uno) => uno.id === id);
  if (lugar < 0) throw new Rechazo('NO_ENCONTRADO', 'Este documento ya no está en la base de conocimientos.');
  documentos.splice(lugar, 1);
}

/**
 * Words of up to this many letters are left out before the final s goes, so "tres" still counts,
 * as "tre".
 */
const CORTAS = 3;
const HALLADOS = 5;
const RELEVANTE = 0.4;

/** Gives a question's words that say something, in the singular. */
const palabrasDe = (pregunta: string) => [
  ...new Set(
    normalizarTextoBusqueda(pregunta)
      .split(/[^\p{L}\d]+/u)
      .filter((palabra) => palabra.length > CORTAS)
      .map((palabra) => palabra.replace(/s$/, '')),
  ),
];

/** Finds the fragments that have most of a question's words. */
export function buscarFragmentos(tienda: Tienda, pregunta: string) {
  const palabras = palabrasDe(pregunta);
  return documentosDe(tienda)
    .flatMap(({ titulo, fragmentos }) =>
      fragmentos.flatMap(({ texto, buscable }) => {
        // The share of the question's words that occur in the fragment, also inside longer words:
        // "beca" is found in "becas". Two of five give 0.4, which is just enough. If the question
        // has no words left, 0 / 0 is NaN, which fails the comparison, so nothing is found.
        const score = palabras.filter((palabra) => buscable.includes(palabra)).length / palabras.length;
        return score >= RELEVANTE ? [{ title: titulo, score, content: texto }] : [];
      }),
    )
    .sort((uno, otro) => otro.score - uno.score)
    .slice(0, HALLADOS);
}
