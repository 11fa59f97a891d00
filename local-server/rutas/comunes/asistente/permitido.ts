// Keeps the assistant from offering people what they would be refused.
import type { Cuenta } from '../../../modelo/tipos';
import { Rechazo } from '../../../respuestas';
import { puedeAbrir } from '../../../tienda/avisos/personal';
import type { Respuesta } from './respuesta';

export const abre = ({ portal, persona }: Cuenta, pagina: string): boolean =>
  portal !== 'personal' || puedeAbrir(pagina, persona.Id_ROL);

/** Removes the links to pages that aren't for this person. */
export const soloLoSuyo = (quien: Cuenta, texto: string): string =>
  texto.replace(/ ?\[[^\]]+\]\(([^)]+)\)/g, (enlace, pagina) => (abre(quien, pagina) ? enlace : '')).trim();

/** Turns a refusal into an answer of the conversation: somebody may not learn or do this. */
export function loQueSeNiega(error: unknown): Respuesta {
  if (error instanceof Rechazo && error.codigo === 'SIN_PERMISO') return { respuesta: error.message };
  throw error;
}
