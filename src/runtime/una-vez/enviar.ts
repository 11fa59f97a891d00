// Notices go out once. No list tells whether one arrived whose answer was lost: before a retry the person is asked.
import { confirmar } from '../avisos/confirmacion';
import { abrirDialogo } from '../avisos/dialogo';
import { concluir, type Gestion, preguntarYHacer } from '../avisos/gestion';
import { guardarEnLaPestana, leerDeLaPestana } from '../en-la-pestana';
import { ahoraEscrito } from '../formato/en-la-escuela';
import { formatearMomento } from '../formato/fecha';
import { mensajeDelServidor, PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';
import { registroDe } from '../registro';
import { quedaSinNoticia } from './noticia';

export interface Envio<Dato = string> {
  /** To whom it goes, and its words. */
  que: readonly unknown[];
  enviar: () => Promise<Dato>;
}

const GUARDADOS = 'tesmor_envios_sin_noticia';

/** Notices that got no answer, with the moment at which each was sent. */
const sinNoticia = new Map(Object.entries(registroDe(leerDeLaPestana(GUARDADOS)) as Record<string, string>));

const claveDe = ({ que }: Pick<Envio, 'que'>) => JSON.stringify(que);

function anotar(clave: string, cuando: string | undefined): void {
  if (cuando) sinNoticia.set(clave, cuando);
  else sinNoticia.delete(clave);
  guardarEnLaPestana(GUARDADOS, Object.fromEntries(sinNoticia));
}

/** Tells whether the same has gone out before, and nobody knows whether it arrived. */
export const estaSinNoticia = (envio: Pick<Envio, 'que'>): boolean => sinNoticia.has(claveDe(envio));

/** Gives the server's reason, or the request's own words. The common ones don't do: they ask for another try. */
function porQue(error: PeticionRechazada | SinRespuesta): string {
  const comun = new SinRespuesta(error.estado).message;
  const dicho = error instanceof PeticionRechazada ? mensajeDelServidor(error.respuesta) : error.message;
  return (dicho !== comun && dicho) || 'Se perdió la conexión con el servidor.';
}

/** Sends it, and gives the answer. Where none comes the person reads that it may have arrived. */
export async function enviarUnaVez<Dato>(envio: Envio<Dato>): Promise<Dato> {
  const clave = claveDe(envio);
  const antes = sinNoticia.get(clave);
  const puedeSalir = navigator.onLine;
  if (puedeSalir) anotar(clave, ahoraEscrito()); // the page may be closed before the answer comes
  try {
    const dato = await envio.enviar();
    anotar(clave, undefined);
    return dato;
  } catch (error) {
    if (!puedeSalir || !quedaSinNoticia(error)) {
      anotar(clave, antes);
      throw error;
    }
    const dicho = `${porQue(error)} No se sabe si salió. Si lo envías otra vez, puede llegar dos veces.`;
    throw new Error(dicho, { cause: error });
  }
}

const otraVez = (envio: Pick<Envio, 'que'>) =>
  ({
    icono: 'warning',
    titulo: '¿Enviarlo otra vez?',
    texto: `Ya lo enviaste (${formatearMomento(sinNoticia.get(claveDe(envio)))}) y no se sabe si salió. Si llegó, llegará dos veces.`,
    confirmar: 'Sí, enviar otra vez',
    cancelar: 'No enviar',
    enfocaCancelar: true,
    tono: 'precaucion',
  }) as const;

/** Asks whether it should go again, where the same may have arrived already. */
export const quiereRepetir = async (envio: Pick<Envio, 'que'>): Promise<boolean> =>
  !estaSinNoticia(envio) || confirmar(otraVez(envio));

export interface Emision<Dato> extends Omit<Gestion<Dato>, 'hacer' | 'siFalla'> {
  /** Reads what is to go when the question is answered. An error keeps the question open. */
  leer: () => Envio<Dato>;
}

const repetir = <Dato>(envio: Envio<Dato>, { hecho, alTerminar }: Omit<Emision<Dato>, 'leer'>) =>
  preguntarYHacer({ ...otraVez(envio), hacer: () => enviarUnaVez(envio), hecho, alTerminar });

/** Asks, sends it, tells, and has the screen follow. Gives whether it was sent. */
export async function preguntarYEnviar<Dato>({ leer, ...gestion }: Emision<Dato>): Promise<boolean> {
  let repetido: Envio<Dato> | undefined;
  const { confirmado, valor } = await abrirDialogo<Dato | undefined>({
    icono: 'warning',
    cancelar: 'Cancelar',
    ...gestion,
    async alConfirmar() {
      const envio = leer();
      repetido = estaSinNoticia(envio) ? envio : undefined;
      return repetido ? undefined : enviarUnaVez(envio);
    },
  });
  if (!confirmado) return false;
  if (repetido) return repetir(repetido, gestion);
  await concluir(gestion, valor as Dato);
  return true;
}
