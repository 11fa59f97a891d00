// What goes out to people goes once. Where no answer comes nobody knows whether they have it: the same again asks first.
import { confirmar } from '../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { concluir, type Gestion, preguntarYHacer } from '../../runtime/avisos/gestion';
import { guardarEnLaPestana, leerDeLaPestana } from '../../runtime/en-la-pestana';
import { formatearMomento } from '../../runtime/formato/fecha';
import { mensajeDelServidor, PeticionRechazada, SinRespuesta } from '../../runtime/peticiones/contestacion';
import { registroDe } from '../../runtime/registro';

export interface Envio<Dato = string> {
  /** To whom it goes, and its words. */
  que: readonly unknown[];
  enviar: () => Promise<Dato>;
}

const GUARDADOS = 'tesmor_envios_sin_noticia';

/** When they were sent. */
const sinNoticia = new Map(Object.entries(registroDe(leerDeLaPestana(GUARDADOS)) as Record<string, string>));

const claveDe = ({ que }: Pick<Envio, 'que'>) => JSON.stringify(que);

function anotar(clave: string, cuando: string | undefined): void {
  if (cuando) sinNoticia.set(clave, cuando);
  else sinNoticia.delete(clave);
  guardarEnLaPestana(GUARDADOS, Object.fromEntries(sinNoticia));
}

export const estaEnDuda = (envio: Pick<Envio, 'que'>): boolean => sinNoticia.has(claveDe(envio));

/** Sends it, and gives the answer. */
export async function mandar<Dato>(envio: Envio<Dato>): Promise<Dato> {
  const clave = claveDe(envio);
  const antes = sinNoticia.get(clave);
  const puedeSalir = navigator.onLine;
  if (puedeSalir) anotar(clave, new Date().toISOString()); // the page may be closed before the answer comes
  try {
    const dato = await envio.enviar();
    anotar(clave, undefined);
    return dato;
  } catch (error) {
    const seNego = error instanceof PeticionRechazada;
    const sePerdio = error instanceof SinRespuesta || (seNego && error.estado >= 500);
    if (!puedeSalir || !sePerdio) {
      anotar(clave, antes);
      throw error;
    }
    const dicho = (seNego && mensajeDelServidor(error.respuesta)) || 'Se perdió la conexión con el servidor.';
    throw new Error(`${dicho} No se sabe si salió. Si lo envías otra vez, puede llegar dos veces.`, { cause: error });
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

/** Asks where the same may have arrived already. */
export const quiereRepetir = async (envio: Pick<Envio, 'que'>): Promise<boolean> =>
  !estaEnDuda(envio) || confirmar(otraVez(envio));

export interface Emision<Dato> extends Omit<Gestion<Dato>, 'hacer' | 'siFalla'> {
  /** Reads what is to go when the question is answered. An error keeps the question open. */
  leer: () => Envio<Dato>;
}

const repetir = <Dato>(envio: Envio<Dato>, { hecho, alTerminar }: Omit<Emision<Dato>, 'leer'>) =>
  preguntarYHacer({ ...otraVez(envio), hacer: () => mandar(envio), hecho, alTerminar });

/** Asks, sends it, tells, and has the screen follow. Gives whether it was sent. */
export async function preguntarYEnviar<Dato>({ leer, ...gestion }: Emision<Dato>): Promise<boolean> {
  let repetido: Envio<Dato> | undefined;
  const { confirmado, valor } = await abrirDialogo<Dato | undefined>({
    icono: 'warning',
    cancelar: 'Cancelar',
    ...gestion,
    async alConfirmar() {
      const envio = leer();
      repetido = estaEnDuda(envio) ? envio : undefined;
      return repetido ? undefined : mandar(envio);
    },
  });
  if (!confirmado) return false;
  if (repetido) return repetir(repetido, gestion);
  await concluir(gestion, valor as Dato);
  return true;
}
