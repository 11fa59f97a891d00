export const capitalized = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** Makes a pattern in which a space stands for any run of white space. */
export const pattern = (source: string, flags = 'i') => new RegExp(source.replaceAll(' ', '\\s+'), flags);

/**
 * Finds which of some words and phrases, parted by commas, a text holds as whole words. Only unaccented letters belong
 * to a word: "enviar" also stands in "enviarás".
 */
export function wordFinder(list: string): (text: string) => string[] {
  const terms = list.split(', ').map((term) => ({
    term,
    whole: pattern(`(?<!\\w)${term}(?!\\w)`),
  }));
  return (text) => terms.filter(({ whole }) => whole.test(text)).map(({ term }) => term);
}
