import type { Expediente } from './datos/expediente';

interface Explicaciones {
  /** Too many classes were missed. */
  perdida: (faltas: number) => string;
  /** So many more, and they are too many. */
  critica: (quedan: number) => string;
  regular: (quedan: number) => string;
}

/**
 * How a student stands against the rule that asks for 80 % of attendance: in a badge with its look, and explained in the
 * screen's words. The server judges it.
 */
export function acreditacionDe(
  { asistencia }: Expediente,
  { perdida, critica, regular }: Explicaciones,
): [texto: string, tinta: string, explicacion: string] {
  const quedan = Number(asistencia.Faltas_Restantes_Sep80 ?? 10);
  switch (asistencia.Estatus_Acreditacion_Faltas) {
    case 'NO_ACREDITA_POR_FALTAS':
      return ['No acredita por faltas', 'bg-bad text-on-bad', perdida(Number(asistencia.Faltas_Injustificadas ?? 0))];
    case 'RIESGO_CRITICO':
      return ['Riesgo crítico SEP', 'bg-warn text-on-warn', critica(quedan)];
    default:
      return ['Regular', 'is-ok', regular(quedan)];
  }
}
