import { conMotivo } from '../controles';
import { conQuien, deQuien } from '../dialogos/de-quien';
import { mostrarLoGuardado } from '../listas/renovacion';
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

async function decir(dicho: Desenlace, quien = ''): Promise<void> {
  if (typeof dicho === 'string') return decir({ mensaje: dicho }, quien);
  if ('titulo' in dicho) {
    await abrirDialogo({ icono: 'success', confirmar: dicho.cierraEn ? false : undefined, ...dicho });
    return;
  }
  const { mensaje, tipo = 'success', texto, ...detalle } = dicho;
  mostrarNotificacion(mensaje, tipo, { ...detalle, texto: conQuien(quien, mensaje, texto) });
}

const desenlaceDe = <Valor>({ hecho }: Pick<Gestion<Valor>, 'hecho'>, valor: Valor) =>
  typeof hecho === 'function' ? hecho(valor) : hecho;

/** Tells that it is done, and has the screen follow. */
export async function concluir<Valor>(
  gestion: Pick<Gestion<Valor>, 'hecho' | 'alTerminar'>,
  valor: Valor,
): Promise<void> {
  const dicho = decir(desenlaceDe(gestion, valor));
  await gestion.alTerminar?.(valor);
  await dicho;
}

/**
 * Asks, does it, has the screen follow, and tells. Gives whether it was done. The question and what is told name whom the
 * pressed row is about.
 */
export async function preguntarYHacer<Valor>(gestion: Gestion<Valor>): Promise<boolean> {
  const { hacer, siFalla, hecho: _, alTerminar, ...pregunta } = gestion;
  const quien = deQuien();
  const { confirmado, valor } = await abrirDialogo<Valor>({
    icono: 'warning',
    cancelar: 'Cancelar',
    ...pregunta,
    texto: pregunta.contenido ? pregunta.texto : conQuien(quien, pregunta.titulo, pregunta.texto),
    async alConfirmar() {
      try {
        const valor = await hacer();
        await mostrarLoGuardado(() => alTerminar?.(valor));
        return valor;
      } catch (error) {
        throw siFalla && esDelServidor(error) ? conMotivo(siFalla, error) : error;
      }
    },
  });
  if (confirmado) await decir(desenlaceDe(gestion, valor as Valor), quien);
  return confirmado;
}
