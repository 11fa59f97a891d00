// Turns a dictated or hastily typed sentence into a short, clean title.
import { normalizarTextoBusqueda } from '../../runtime/formato/busqueda';
import { type CategoryDetection, detectTaskCategory } from './categories';
import { capitalized, pattern } from './words';

/** What the sentence becomes: a thought in the inbox, or the title of a task. */
export type DictationContext = 'BUZON' | 'TAREA';

/**
 * Adds the category fields to both forms of the sentence, so that a caller gets everything from
 * one call.
 */
export interface PolishResult extends CategoryDetection {
  /**
   * Trimmed and with single spaces, so not always character for character what came in.
   */
  textoOriginal: string;
  textoPerfeccionado: string;
  palabrasOriginales: number;
  palabrasFinales: number;
  /**
   * Compares word counts only: a title that was merely respelled is not condensed.
   */
  fueCondensado: boolean;
  origenIA: string;
}

/** Leads in the notes to the sentence as it was dictated, which Velmar puts there itself. */
export const ORIGINAL = 'Dictado original: ';

const setOf = (words: string) => new Set(words.split(' '));
/** Pairs each word with the form in which it is compared: lower case, without accents. */
const spellings = (words: string) => words.split(' ').map((word) => [normalizarTextoBusqueda(word), word] as const);

/**
 * Looked up in capitals and written in capitals, whatever way they were typed.
 */
const dictationAcronyms = setOf('IA OKR SMART MVP CRM ERP SQL API PDF SAT IVA TESMOR');

/**
 * Keyed without accents, so "perez" and "Pérez" both give "Pérez". First names aren't here and end
 * up in lower case.
 */
const surnameCapitals = new Map(
  spellings(
    'Martínez González Rodríguez Hernández López Pérez Sánchez Ramírez Gómez Díaz Vásquez Vázquez Jiménez Gutiérrez Ruiz García Fernández',
  ),
);

/**
 * Most keys come from the words themselves, as "mama" for "mamá". The pairs at the end map
 * misspellings, which no removal of accents would find.
 */
const accentDictionary = new Map([
  ...spellings(
    'cálculo álgebra física química biología estadística matemáticas programación investigación inglés reunión presentación revisión evaluación cotización facturación declaración planeación planificación organización documentación auditoría asesoría capacitación actualización optimización operación dirección gestión atención solución corrección redacción edición autenticación aplicación condición sesión médico médica médicos médicas odontólogo nutriólogo psicólogo análisis meditación respiración hidratación teléfono teléfonos electrónico electrónica kilómetro kilómetros número números código códigos página páginas módulo módulos capítulo capítulos exámenes práctica prácticas bitácora método métodos hábito hábitos trámite trámites crédito créditos débito nómina envío música lógica diseño diseñar mañana miércoles sábado también después además rápido rápida fácil difícil último última próximo próxima técnico técnica estratégico estratégica académico académica automático automática económico económica público pública básico básica específico específica diagnóstico propósito éxito índice catálogo semáforo buzón acuérdame recuérdame ayúdame cumpleaños mamá papá',
  ),
  ['haser', 'hacer'],
  ['rebisar', 'revisar'],
  ['targeta', 'tarjeta'],
  ['prollecto', 'proyecto'],
  ['enebllecer', 'embellecer'],
] as const);

/**
 * At least one mark or space must follow a phrase, so "mira" isn't cut from "mirador", and a
 * sentence that is only a filler isn't emptied by the leading patterns.
 */
const SEPARATOR = '[,.;:\\s]+';
/**
 * Used both at the beginning and, through the table of plainer phrases, anywhere in the sentence.
 * "Este" counts as a sound even before a noun: "revisar este documento" becomes "Revisar
 * documento".
 */
const STRAY_SOUND = 'este+|eh+|mmm+|o sea';
const fillers = `${STRAY_SOUND}|pues|bueno|mira|oye|hola|velmar|por favor|porfa`;

/** "Ir a comprar pan" is about the bread, "ir a la tienda" about going there. */
const BEFORE_VERB = '(?= \\S*[aeiáéí]r(?:me|te|se|nos|l[aeo]s?)*(?![\\wá-ú]))';

/** Phrases that only ask to note something. Longer ones come first; what stands in brackets may be missing. */
const requestPhrases = [
  'necesito que me recuerdes',
  'recu[eé]rdame( por favor)?( de| que)?',
  'acu[eé]rdame( por favor)?( de| que)?',
  'tengo que acordarme( de| que)?',
  'acordarme (de|que)',
  'recordar que',
  '(que )?no se me (olvide|vaya a olvidar)',
  'no olvidar',
  'tengo pendiente( hacer)?',
  'me urge( mucho| bastante| demasiado)?',
  'urge( mucho)?',
  `(necesito|tengo que|quiero)( (ir|ponerme) a${BEFORE_VERB})?`,
  'debo( de)?',
  'hay que',
  `voy a${BEFORE_VERB}( tener que)?`,
  'ay[uú]dame a( recordar que)?',
  'me gustar[ií]a',
  '(anotar?|apuntar?|registrar?|guardar?)( en el buz[oó]n)?',
  'agregar?( un pendiente de)?',
].join('|');

const leadingFiller = pattern(`^(?:${fillers})${SEPARATOR}`);
const leadingRequest = pattern(`^(?:${requestPhrases})${SEPARATOR}`);
/**
 * The joining word that a request leaves behind, as in "anota en el buzón que debo…".
 */
const leadingLink = pattern(`^(?:que|de)${SEPARATOR}`);

/**
 * Goes into the patterns as alternatives, so that "terminar de" and "empezar a" vanish only before
 * a verb listed here or beside it.
 */
const VERBS = 'redactar|escribir|preparar|estudiar|revisar|armar|hacer|leer|programar|diseñar|disenar|organizar';

/** Wordy phrases and the plain ones for them, in the order in which they are replaced. */
const plainer: readonly (readonly [RegExp, string])[] = [
  [pattern('^dedicar (media hora|una hora|\\d+\\s*(minutos?|min|horas?)|un rato) a '), ''],
  [pattern(`\\bterminar de (${VERBS}|limpiar)\\b`, 'gi'), '$1'],
  [pattern(`\\b(?:empezar|comenzar|ponerme) a (${VERBS}|entrenar)\\b`, 'gi'), '$1'],
  [pattern('\\b(hacer|realizar) ((el|un) )?pago del?\\b', 'gi'), 'pagar'],
  [pattern('\\b(hacer|realizar) una llamada (por tel[eé]fono )?a\\b', 'gi'), 'llamar a'],
  [pattern('\\bllamar por tel[eé]fono (al?)\\b', 'gi'), 'llamar $1'],
  [pattern('\\b(enviar|mandar) un (correo( electr[oó]nico)?|email) a\\b', 'gi'), 'enviar correo a'],
  [pattern('\\b(enviar|mandar) un (mensaje( (de|por) whatsapp)?|whatsapp) a\\b', 'gi'), 'escribir a'],
  [pattern('\\bir (al supermercado|a la tienda) a comprar\\b', 'gi'), 'comprar'],
  [pattern('\\bpasar a comprar\\b', 'gi'), 'comprar'],
  [pattern('\\b(hacer|ver|checar|revisar) lo (de la|del?)\\b', 'gi'), 'revisar'],
  [
    pattern(
      '\\b(sin falta|cuando pueda|cuando tenga tiempo|a ver si puedo|un ratito|por favor|lo antes posible)[,.;:\\s]*$',
    ),
    '',
  ],
  [pattern(`\\b(${STRAY_SOUND}|digamos)\\b`, 'gi'), ' '],
];

const shorter: readonly (readonly [RegExp, string])[] = [
  [pattern('\\b(todo el|toda la|todos los|todas las|un poco de|una serie de|el tema de|la parte de)\\b', 'gi'), ''],
  [pattern('\\b(para poder|con el fin de)\\b', 'gi'), 'para'],
];

/**
 * Words that may go from the middle of a title that is too long.
 */
const condenseArticles = setOf('el la los las un una unos unas mi mis nuestro nuestra');
/**
 * Words that a shortened title mustn't end with. They also tell a phrase from a plain list of
 * nouns.
 */
const condenseConnectors = setOf(
  'a al ante bajo con contra de del desde durante en entre hacia hasta mediante para por segun según sin sobre tras el la los las un una unos unas mi mis tu tus su sus y e o u ni que como cuando donde muy mas más',
);

const oneSpace = (text: string) => text.replace(/\s+/g, ' ').trim();
/**
 * Splitting an empty text gives one empty string; the filter makes that zero words.
 */
const wordsOf = (text: string) => text.split(/\s+/).filter(Boolean);
/**
 * Each replacement works on the result of those before it, so the order of a table matters:
 * "terminar de hacer el pago de la luz" becomes "hacer el pago de la luz" and then "pagar la luz".
 * Gaps left by removed phrases are closed at the end.
 */
const rewrite = (text: string, table: readonly (readonly [RegExp, string])[]) =>
  oneSpace(table.reduce((written, [wordy, plain]) => written.replace(wordy, plain), text));

const LETTER = 'a-záéíóúñü';
/**
 * Word boundaries in a regular expression don't know accented letters, hence the explicit checks
 * on both sides. They keep "la lata" from being read as "la" said twice. Digits aren't matched, so
 * "3 3" stays.
 */
const REPEATED_WORD = new RegExp(`(?<![\\w${LETTER}])([${LETTER}]+)\\s+\\1(?![\\w${LETTER}])`, 'gi');
/** A token's parts: leading marks, the word itself, trailing marks. */
const TOKEN = /^([¿¡"«(]*)([^¿¡"«()».,;:!?]+)([»".,;:!?)]*)$/;

/**
 * The first rule that fits wins: acronym, product name, surname, dictionary, accents as typed, the
 * ending -ción or -sión, and at last plain lower case.
 */
function spell(word: string): string {
  const capitals = word.toUpperCase();
  if (dictationAcronyms.has(capitals)) return capitals;
  if (capitals === 'VELMAR') return 'Velmar';
  const key = normalizarTextoBusqueda(word);
  const known = surnameCapitals.get(key) ?? accentDictionary.get(key);
  if (known) return known;
  // An accent that was typed is kept, but the capital isn't: "París" gives "parís".
  if (/[áéíóúñü]/i.test(word)) return word.toLowerCase();
  // "accion" loses its last three letters and gets "ión", which makes "acción". The word has no
  // accent of its own here, so building on the key loses none.
  return /.[cs]ion$/.test(key) ? `${key.slice(0, -3)}ión` : word.toLowerCase();
}

/** Puts capitals and written accents right, and drops a word said twice. */
export function tidyDictationText(text: string): string {
  // Repetitions go first, while the words still stand side by side in one string.
  const words = oneSpace(text).replace(REPEATED_WORD, '$1').split(' ');
  const tidy = words.map((token, position) => {
    const [, before = '', word, after = ''] = TOKEN.exec(token) ?? [];
    // A token with a mark inside, such as "10:30", doesn't match and is passed through unchanged.
    if (!word) return token;
    // The leading marks stay outside, so that "¿ya" gets its capital on the letter: "¿Ya".
    return before + (position === 0 ? capitalized(spell(word)) : spell(word)) + after;
  });
  // Question and exclamation marks aren't in this set and survive at the end.
  return capitalized(tidy.join(' ').replace(/[,.;:\-\s]+$/, ''));
}

/** Takes away a beginning like "eh, recuérdame que tengo que…". */
function withoutRequest(text: string): string {
  let rest = text;
  // Requests can be nested: "eh, necesito que me recuerdes que tengo que…" loses filler, request
  // and "que" in the first pass and "tengo que" in the second. Eight passes are the upper limit.
  for (let pass = 0; pass < 8; pass++) {
    const stripped = rest.replace(leadingFiller, '').replace(leadingRequest, '');
    // Without a request in front, "que" or "de" belongs to the sentence: "de compras" must keep
    // its "de".
    if (pass === 0 && stripped === rest) break;
    const next = stripped.replace(leadingLink, '');
    if (next === rest) break;
    rest = next;
  }
  return rest;
}

/**
 * Lets "y," compare equal to "y"; the default covers a position beyond the start of the list.
 */
const bare = (word = '') => word.toLowerCase().replace(/[.,;:!?]+$/, '');
/**
 * Spanish "y" turns into "e" before an i sound, as in "e ingles", but not before "hie" or "hia",
 * as in "y hielo".
 */
const conjunctionBefore = (word: string) => (/^[¿¡"«(]*(?:i|hi(?![aeou]))/i.test(word) ? 'e' : 'y');

/** Shortens a text to so many words: first its articles go, then its end. */
function condense(text: string, most: number): string {
  let words = wordsOf(rewrite(text, shorter));
  const kept: string[] = [];
  words.forEach((word, position) => {
    // The length that would result if every word from here on were kept. Articles therefore go
    // only until the text fits: "ir a la papelería por una cartulina verde" has eight words and
    // fits six once "la" and "una" are gone. The first word always stays.
    const tooMany = kept.length + words.length - position > most;
    if (!(tooMany && position > 0 && condenseArticles.has(word.toLowerCase()))) kept.push(word);
  });
  // Must be noted before the slice, which hides whether words were lost.
  const wasCut = kept.length > most;
  words = kept.slice(0, most);

  let endedInAnd = false;
  // Stops at two words, so a title made of connectors can't vanish. Whether an "y" or "e" was
  // among the dropped ones decides about the list below.
  while (words.length > 2 && condenseConnectors.has(bare(words.at(-1)))) {
    const dropped = bare(words.pop());
    endedInAnd ||= dropped === 'y' || dropped === 'e';
  }
  // After a cut, a closing "para" or "sin" with an infinitive has probably lost its object, so
  // both words go. Four words are required, which leaves at least two.
  if (wasCut && words.length >= 4 && /^(?:para|sin)$/.test(bare(words.at(-2))) && /[aei]r$/.test(bare(words.at(-1))))
    words.splice(-2);
  // "Plumones tijeras pegamento" is one without commas, "maqueta del sistema solar" isn't.
  const isList = /,$/.test(words.at(-2) ?? '') || !words.slice(-3).some((word) => condenseConnectors.has(bare(word)));
  // Needs a free place for the conjunction, so the limit still holds. "Preparar examen de
  // historia, geografia e" loses its "e" and becomes "Preparar examen de historia y geografia",
  // exactly six words.
  if (endedInAnd && isList && words.length >= 3 && words.length < most) {
    const [previous = '', last = ''] = words.splice(-2);
    words.push(previous.replace(/,+$/, ''), conjunctionBefore(last), last);
  }
  // Tidied again, since the cut may have left a comma at the end.
  return tidyDictationText(words.join(' '));
}

/**
 * Strips the request, replaces wordy phrases, tidies the spelling, and condenses only if the
 * result still exceeds maxPalabras.
 */
export function polishDictation(
  textoDictado: string,
  contexto: DictationContext = 'BUZON',
  maxPalabras = 6,
): PolishResult {
  const textoOriginal = oneSpace(textoDictado);
  // If nothing is left, as with "por favor", the original sentence is used, so only blank input
  // gives an empty title.
  const tidy = tidyDictationText(rewrite(withoutRequest(textoOriginal), plainer) || textoOriginal);
  const textoPerfeccionado = wordsOf(tidy).length > maxPalabras ? condense(tidy, maxPalabras) : tidy;
  const [palabrasOriginales, palabrasFinales] = [wordsOf(textoOriginal).length, wordsOf(textoPerfeccionado).length];
  // The category is sought in the full sentence, so words that the title lost still count towards
  // it.
  return {
    textoOriginal,
    textoPerfeccionado,
    palabrasOriginales,
    palabrasFinales,
    fueCondensado: palabrasFinales < palabrasOriginales,
    ...detectTaskCategory(textoOriginal, contexto === 'TAREA' ? 'ESTUDIO' : 'PERSONAL'),
    origenIA: 'velmar_local_polisher',
  };
}
