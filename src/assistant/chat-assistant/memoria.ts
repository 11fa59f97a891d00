// Takes the conversation along from page to page, for half an hour.
import { guardarCopia, leerCopia } from '../../runtime/copias';
import { alVolver } from '../../runtime/inicio/al-volver';
import { esRegistro } from '../../runtime/registro';
import { CHARLA } from '../../shell/asistente/al-lado';
import type { Mensaje } from './conversacion';

const DURA_MS = 30 * 60_000;

export interface Memoria {
  /** The drawer is open, and will be on the next page. */
  abierto: boolean;
  mensajes: Mensaje[];
  /** Path of the page on which it was last written. */
  pagina: string;
}

const esMensaje = (valor: unknown): valor is Mensaje => esRegistro(valor) && typeof valor.texto === 'string';

/** Gives what was kept; nothing where there is none, or it is too old. */
export function recordar(): Memoria | undefined {
  const copia = leerCopia<Partial<Record<keyof Memoria, unknown>>>(CHARLA);
  if (!copia || Date.now() - copia.guardada > DURA_MS) return undefined;
  const { abierto, mensajes, pagina } = copia.datos;
  return {
    abierto: abierto === true,
    mensajes: Array.isArray(mensajes) ? mensajes.filter(esMensaje) : [],
    pagina: String(pagina ?? ''),
  };
}

export const guardar = (memoria: Omit<Memoria, 'pagina'>): void =>
  guardarCopia(CHARLA, { ...memoria, pagina: location.pathname });

/** Runs when another page of this browser goes on with the conversation, or somebody else has signed in there. */
export function alCambiarEnOtraPagina(accion: () => void): void {
  addEventListener('storage', ({ key }) => key === CHARLA && accion());
  alVolver(accion);
}
