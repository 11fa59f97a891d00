import type { Expediente } from './datos/expediente';

interface Explicaciones {
  perdida: (faltas: number) => string;
  critica: (quedan: number) => string;
  regular: (quedan: number) => string;
}

/**
 * Tells whether a student has attended often enough to be graded, by the server's judgement: a badge's text, its
 * colours, and an explanation.
 */
export function acreditacionDe(
  { asistencia }: Expediente,
  { perdida, critica, regular }: Explicaciones,
): [texto: string, tinta: string, explicacion: string] {
  const quedan = asistencia.faltasRestantes ?? 10;
  switch (asistencia.acreditacion) {
    case 'NO_ACREDITA_POR_FALTAS':
      return ['No acredita por faltas', 'bg-bad text-on-bad', perdida(asistencia.faltas ?? 0)];
    case 'RIESGO_CRITICO':
      return ['Riesgo crítico SEP', 'bg-warn text-on-warn', critica(quedan)];
    default:
      return ['Regular', 'is-ok', regular(quedan)];
  }
}
