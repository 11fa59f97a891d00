const TINTAS = new Map([
  ['CRITICO', 'bg-bad text-on-bad'],
  ['ALTO', 'bg-warn text-on-warn'],
  ['MEDIO', 'is-warn'],
]);

/** As people read it: "SIN RIESGO". */
export const nombreDeRiesgo = (nivel: unknown): string => String(nivel || 'Bajo').replace('_', ' ');

/** How the badge of an early-warning level looks; what is no risk, or no known level, is calm. */
export const tintaDeRiesgo = (nivel: unknown): string =>
  TINTAS.get(String(nivel).trim().toUpperCase().replace('Í', 'I')) ?? 'is-ok';
