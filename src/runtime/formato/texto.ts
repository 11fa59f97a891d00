const ENTIDADES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#039;' };

/** Makes a text safe inside markup. Templates do so by themselves and don't need it. */
export const escapeHtml = (valor: unknown): string =>
  String(valor ?? '').replace(/[&<>"']/g, (caracter) => ENTIDADES[caracter] ?? caracter);

export const dosCifras = (valor: number | string): string => String(valor).padStart(2, '0');

/** "1,248", "-1,248.5" */
export function conMiles(cifra: number | string): string {
  const [entero = '', ...decimales] = String(cifra).split('.');
  return [entero.replace(/\B(?=(\d{3})+$)/g, ','), ...decimales].join('.');
}

/** "1 alumno", "1,248 alumnos". */
export const pluralizar = (cuantos: number, uno: string, varios: string): string =>
  `${conMiles(cuantos)} ${cuantos === 1 ? uno : varios}`;

/** "Ana, Luis e Iván"; of many the first ones, and how many more there are: "Ana, Luis, Eva, Paz y 24 más". */
export function enumerar(nombres: readonly string[], caben = 5, entre = ', '): string {
  const resto = nombres.length - caben + 1;
  const partes = resto > 1 ? [...nombres.slice(0, caben - 1), `${conMiles(resto)} más`] : nombres;
  const ultima = partes.at(-1) ?? '';
  const conjuncion = /^h?[ií](?![aeo])/i.test(ultima) ? 'e' : 'y';
  return partes.length > 1 ? `${partes.slice(0, -1).join(entre)} ${conjuncion} ${ultima}` : ultima;
}

/** Gives the first letters of a name's first two words, for the circle beside it. */
export const inicialesDe = (nombre: string, siFalta: string): string =>
  nombre
    .trim()
    .split(/\s+/)
    .slice(0, 2)
    .map(([letra = '']) => letra)
    .join('')
    .toUpperCase() || siFalta;
