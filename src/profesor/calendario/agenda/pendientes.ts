// Entries that wait on the device until they can be sent.
import { idDe } from '../../../runtime/registro';
import { cuerpoDe, type Entrada, leerEntrada } from '../../comun/datos/agenda';
import { copias } from '../../comun/dispositivo';

type Almacen = NonNullable<ReturnType<typeof copias>>;
type Captura = Awaited<ReturnType<Almacen['encolarEventoAgenda']>>;

const DE_AQUI = 'TMP_';

/** The server does not know this id: the entry was made here, without it. */
export const esDeAqui = (id: string): boolean => id.startsWith(DE_AQUI);

/** The id of the entry that a capture makes or changes. A new one is named after the moment of its capture. */
const idDeCaptura = ({ id, tipo_accion, payload }: Captura): string =>
  tipo_accion === 'CREAR' ? `${DE_AQUI}${id.split('_')[1]}` : idDe(payload.id_evento);

const dicenLoMismo = (una: Entrada, otra: Entrada) => JSON.stringify(cuerpoDe(una)) === JSON.stringify(cuerpoDe(otra));

/** The list as it will be when all that waits has been sent. */
export function conPendientes(entradas: Entrada[], capturas: Captura[]): Entrada[] {
  const lista = new Map(entradas.map((entrada) => [entrada.id, entrada]));
  for (const captura of capturas) {
    const entrada = { ...leerEntrada(captura.payload), id: idDeCaptura(captura) };
    const conocida = lista.get(entrada.id);
    // The device knows more than it sends: which kind was chosen, and that there is no hour.
    if (!conocida || !dicenLoMismo(conocida, entrada)) lista.set(entrada.id, entrada);
  }
  return [...lista.values()];
}

export const leerPendientes = async (): Promise<Captura[]> => (await copias()?.obtenerColaEventosAgenda()) ?? [];

/** Has an entry wait, and gives the id that it has until then. Fails where the device has no room for it. */
export async function dejarEnEspera(entrada: Entrada): Promise<string> {
  const almacen = copias();
  if (!almacen) throw new Error('Error de conexión');
  const cuerpo = cuerpoDe(entrada);
  return idDeCaptura(await almacen.encolarEventoAgenda(entrada.id ? { ...cuerpo, id_evento: entrada.id } : cuerpo));
}

/**
 * Changes what waits of an entry, or drops it where there is nothing to put in its place. Tells whether something waited.
 * What is being sent can't be changed any more: that is waited for first.
 */
export async function cambiarEnEspera(id: string, entrada?: Entrada): Promise<boolean> {
  const suyas = async () => (await leerPendientes()).filter((captura) => idDeCaptura(captura) === id);
  const motor = window.TesmorOffline;
  if (!motor || !(await suyas()).length) return false;
  return motor.entreEnvios(async () => {
    const capturas = await suyas();
    for (const captura of capturas)
      if (entrada) await motor.DB.reemplazarEnCola('agenda', { ...captura, payload: cuerpoDe(entrada) });
      else await motor.DB.eliminarDeColaEventosAgenda(captura.id);
    return capturas.length > 0;
  });
}
