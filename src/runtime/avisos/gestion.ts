import { abrirDialogo, type OpcionesDialogo } from './dialogo';
import { mostrarNotificacion } from './notificacion';

type Aviso = string | { mensaje: string; texto?: string; dura?: number };

interface Gestion<Valor> extends Omit<OpcionesDialogo<Valor>, 'alConfirmar' | 'confirmar'> {
  /** "Sí, eliminar" */
  confirmar: string;
  /** What the person agrees to. A refusal stands in the question, with what was typed there. */
  hacer: () => Valor | Promise<Valor>;
  /** Told once it is done: "Grupo eliminado", or what is made of the answer. */
  hecho: Aviso | ((valor: Valor) => Aviso);
  /** The screen follows, for example by loading its list again. */
  alTerminar?: () => unknown;
}

/** Asks, does it, tells, and has the screen follow. Gives whether it was done. */
export async function preguntarYHacer<Valor>(gestion: Gestion<Valor>): Promise<boolean> {
  const { hacer, hecho, alTerminar, ...pregunta } = gestion;
  const { confirmado, valor } = await abrirDialogo<Valor>({
    icono: 'warning',
    cancelar: 'Cancelar',
    ...pregunta,
    alConfirmar: hacer,
  });
  if (!confirmado) return false;
  const aviso = typeof hecho === 'function' ? hecho(valor as Valor) : hecho;
  const { mensaje, ...detalle } = typeof aviso === 'string' ? { mensaje: aviso } : aviso;
  mostrarNotificacion(mensaje, 'success', detalle);
  await alTerminar?.();
  return true;
}
