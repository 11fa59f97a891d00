import { ESCENARIOS_ROLEPLAY, type OpcionDeEscenario } from './escenarios';

/** A participant's place in the practice. */
export interface Dialogo {
  escenario: number;
  /** Per cent. */
  empatia: number;
  /** Reply given in the scenario, which takes only one until it is loaded again. */
  elegida?: OpcionDeEscenario;
}

export const AL_ABRIR: Dialogo = { escenario: 0, empatia: 50 };

const MINIMO = 10;
const MAXIMO = 100;

export const cargar = (dialogo: Dialogo, escenario: number): Dialogo =>
  ESCENARIOS_ROLEPLAY[escenario] ? { escenario, empatia: dialogo.empatia } : dialogo;

export function responder(dialogo: Dialogo, lugar: number): Dialogo {
  const elegida = ESCENARIOS_ROLEPLAY[dialogo.escenario]?.opciones[lugar];
  if (!elegida || dialogo.elegida) return dialogo;
  const empatia = Math.max(MINIMO, Math.min(MAXIMO, dialogo.empatia + elegida.empatiaDelta));
  return { ...dialogo, empatia, elegida };
}

export function colorDe(empatia: number): string {
  if (empatia < 40) return 'text-bad-ink';
  return empatia < 70 ? 'text-warn-ink' : 'text-ok-ink';
}
