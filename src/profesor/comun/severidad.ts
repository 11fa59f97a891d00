// How grave an entry in the behaviour log or a reported incident is: one set of words for the server's two.

const NIVELES = [
  { enBitacora: 'LEVE', enReporte: 'Baja', nombre: 'Leve', puntos: 2, tinta: '' },
  { enBitacora: 'MODERADA', enReporte: 'Media', nombre: 'Moderada', puntos: 5, tinta: 'is-warn' },
  { enBitacora: 'GRAVE', enReporte: 'Alta', nombre: 'Grave', puntos: 10, tinta: 'is-warn is-strong' },
  { enBitacora: 'CRITICA', enReporte: 'Crítica', nombre: 'Crítica', puntos: 15, tinta: 'is-bad' },
];

/** Gives a field's options, with the points that the server adds for each. */
export const opcionesDeSeveridad = (donde: 'enBitacora' | 'enReporte'): (readonly [string, string])[] =>
  NIVELES.map((nivel) => [nivel[donde], `${nivel.nombre} (+${nivel.puntos} pts EWS)`]);

const nivelDe = (escrita: string) =>
  NIVELES.find(({ enBitacora, enReporte }) => [enBitacora, enReporte].includes(escrita));

export const nombreDeSeveridad = (escrita: string): string => nivelDe(escrita)?.nombre ?? escrita;

export const tintaDeSeveridad = (escrita: string): string => nivelDe(escrita)?.tinta ?? '';
