/** Gives a text as searches compare it: accents, case and outer blanks do not count. */
export const normalizarTextoBusqueda = (texto: unknown): string =>
  String(texto ?? '')
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .trim();

/** Tells whether both say the same, whatever their accents, capitals and blanks. */
export const mismoTexto = (uno: unknown, otro: unknown): boolean =>
  [uno, otro]
    .map((texto) => normalizarTextoBusqueda(texto).replace(/\s/g, ''))
    .every((texto, _, [primero]) => texto === primero);

/** Whether every word that is looked for stands in one of the texts, in whatever order. */
export function coincide(buscado: string, ...textos: unknown[]): boolean {
  const donde = normalizarTextoBusqueda(textos.join(' '));
  return normalizarTextoBusqueda(buscado)
    .split(/\s+/)
    .every((palabra) => donde.includes(palabra));
}
