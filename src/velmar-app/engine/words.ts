/**
 * Finds which of some words and phrases, parted by commas, a text holds as whole words. Only unaccented letters belong
 * to a word: "enviar" also stands in "enviarás".
 */
export function wordFinder(list: string): (text: string) => string[] {
  const terms = list.split(', ').map((term) => ({
    term,
    pattern: new RegExp(`(?<!\\w)${term.replaceAll(' ', '\\s+')}(?!\\w)`, 'i'),
  }));
  return (text) => terms.filter(({ pattern }) => pattern.test(text)).map(({ term }) => term);
}
