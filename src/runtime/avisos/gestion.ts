import { conMotivo } from '../controles';
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';
import { abrirDialogo, type OpcionesDialogo } from './dialogo';
import { mostrarNotificacion, type TipoNotificacion } from './notificacion';

interface Aviso {
  mensaje: string;
  texto?: string;
  dura?: number;
  tipo?: TipoNotificacion;
}

/** What is told at the end: a notice, or a dialog to read in peace. One that closes by itself has no button. */
type Desenlace = string | Aviso | OpcionesDialogo;

export interface Gestion<Valor> extends Omit<OpcionesDialogo<Valor>, 'alConfirmar' | 'confirmar'> {
  /** "Sí, eliminar" */
  confirmar: string;
  /** Does what the person agrees to. A refusal stands in the question, with what was typed there. */
  hacer: () => Valor | Promise<Valor>;
  /** Stands before the server's reason: "No se pudo eliminar el tutor". */
  siFalla?: string;
  /** Told once it is done: "Grupo eliminado", or what is made of the answer. */
  hecho: Desenlace | ((valor: Valor) => Desenlace);
  /** Has the screen follow, for example by loading its list again. */
  alTerminar?: (valor: Valor) => unknown;
}

const esDelServidor = (error: unknown) => error instanceof PeticionRechazada || error instanceof SinRespuesta;

async function decir(hecho: Desenlace): Promise<void> {
  if (typeof hecho === 'string') mostrarNotificacion(hecho, 'success');
  else if ('titulo' in hecho)
    await abrirDialogo({ icono: 'success', confirmar: hecho.cierraEn ? false : undefined, ...hecho });
  else {
    const { mensaje, tipo = 'success', ...detalle } = hecho;
    mostrarNotificacion(mensaje, tipo, detalle);
  }
}

/** Tells that it is done, and has the screen follow. */
export async function concluir<Valor>(
  { hecho, alTerminar }: Pick<Gestion<Valor>, 'hecho' | 'alTerminar'>,
  valor: Valor,
): Promise<void> {
  const dicho = decir(typeof hecho === 'function' ? hecho(valor) : hecho);
  await alTerminar?.(valor);
  await dicho;
}

/** Asks, does it, tells, and has the screen follow. Gives whether it was done. */
export async function preguntarYHacer<Valor>(gestion: Gestion<Valor>): Promise<boolean> {
  const { hacer, siFalla, ...pregunta } = gestion;
  const { confirmado, valor } = await abrirDialogo<Valor>({
    icono: 'warning',
    cancelar: 'Cancelar',
    ...pregunta,
    async alConfirmar() {
      try {
        return await hacer();
      } catch (error) {
        throw siFalla && esDelServidor(error) ? conMotivo(siFalla, error) : error;
      }
    },
  });
  if (confirmado) await concluir(gestion, valor as Valor);
  return confirmado;
}
