const TINTAS = new Map([
  ['CRITICO', 'bg-bad text-on-bad'],
  ['ALTO', 'bg-warn text-on-warn'],
  ['MEDIO', 'is-warn'],
]);

/** Gives an early-warning level as people read it, like "SIN RIESGO". */
export const nombreDeRiesgo = (nivel: unknown): string => String(nivel || 'Bajo').replace('_', ' ');

/** Gives the colours of an early-warning level's badge. An unknown level looks like no risk. */
export const tintaDeRiesgo = (nivel: unknown): string =>
  TINTAS.get(String(nivel).trim().toUpperCase().replace('Í', 'I')) ?? 'is-ok';
