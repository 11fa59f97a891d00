/** Writes a grade as people say it: "3" is "3°", and "1SEM" has a name of its own. */
export const escribirGrado = (grado: string | null, detras = '°'): string =>
  grado && /^\d+$/.test(grado) ? grado + detras : (grado ?? '');

/** Says "Grupo A", whether the school calls the group "A" or "Grupo A". */
export const decirGrupo = (grupo: string): string => (/^grupo\b/i.test(grupo) ? grupo : `Grupo ${grupo}`);

/** Writes grade and group, as "3 B". Some schools call the group itself "3B" or "302": they have its grade once. */
export function nombrarGrupo({ grado = '', grupo = '' }: { grado?: string; grupo?: string }): string {
  const numero = /^\d+/.exec(grado)?.[0] ?? grado;
  const resto = grupo.slice(numero.length);
  const loDice = grupo.startsWith(numero) && !/^\d?$/.test(resto); // "10" is the tenth group of the first grade
  return loDice ? grupo : `${grado} ${grupo}`.trim();
}

/** Writes the shift, too, as "3° A Matutino": there are groups of one letter in several grades and shifts. */
export const nombrarGrupoYTurno = ({
  turno = '',
  ...clase
}: {
  grado?: string;
  grupo?: string;
  turno?: string;
}): string => `${nombrarGrupo(clase)} ${turno}`.trim();
