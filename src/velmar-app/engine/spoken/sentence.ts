import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';

/** Stands in a sentence where a phrase has been taken out. */
export const TAKEN = '\0';

/** The named parts of a phrase, without capitals and accents. */
export type Parts = Partial<Record<string, string>>;

/** A way to say something, and what it means; its pattern is global. */
export type Phrase<Meaning> = readonly [said: RegExp, meaningOf: (parts: Parts) => Meaning | undefined];

/** Reads a sentence phrase by phrase. What is taken out isn't read again. */
export function listenTo(sentence: string) {
  const said = sentence.normalize('NFC').trim();
  let left = normalizarTextoBusqueda(said); // each letter keeps its place

  function find<Meaning>([phrase, meaningOf]: Phrase<Meaning>) {
    for (const { index, groups, 0: words } of left.matchAll(phrase)) {
      const meaning = meaningOf({ ...groups });
      if (meaning !== undefined) return [{ index, end: index + words.length, meaning }];
    }
    return [];
  }

  /** Finds the phrase that stands first; where two begin together, the one that is higher in the table. */
  const findFirst = <Meaning>(table: readonly Phrase<Meaning>[]) =>
    table.flatMap(find<Meaning>).sort((one, other) => one.index - other.index)[0];

  return {
    hear: <Meaning>(table: readonly Phrase<Meaning>[]) => findFirst(table)?.meaning,

    take<Meaning>(table: readonly Phrase<Meaning>[]): Meaning | undefined {
      const first = findFirst(table);
      if (!first) return undefined;
      const { index, end, meaning } = first;
      left = left.slice(0, index) + TAKEN.repeat(end - index) + left.slice(end);
      return meaning;
    },

    /** Gives what nobody has taken, as it was said. */
    rest: () =>
      [...left.matchAll(/[^\0]*\w[^\0]*/g)]
        .map(({ index, 0: words }) => said.slice(index, index + words.length).replace(/^[\s,.;:]+/, ''))
        .join(' ')
        .replace(/\s+/g, ' ')
        .trim(),
  };
}
