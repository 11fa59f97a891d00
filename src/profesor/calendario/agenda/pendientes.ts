// The teacher's own entries in the device's queue.
import { idDe } from '../../../runtime/registro';
import { cuerpoDe, type Entrada, leerEntrada } from '../../comun/datos/agenda';
import { copias } from '../../comun/dispositivo';

type Almacen = NonNullable<ReturnType<typeof copias>>;
type Captura = Awaited<ReturnType<Almacen['encolarEventoAgenda']>>;

const DE_AQUI = 'TMP_';

/** Tells whether an entry was made on this device and has no id of the server yet. */
export const esDeAqui = (id: string): boolean => id.startsWith(DE_AQUI);

/** Gives the id of the entry that a queued capture makes or changes. A new one gets it from the time of its capture. */
const idDeCaptura = ({ id, tipo_accion, payload }: Captura): string =>
  tipo_accion === 'CREAR' ? `${DE_AQUI}${id.split('_')[1]}` : idDe(payload.id_evento);

const dicenLoMismo = (una: Entrada, otra: Entrada) => JSON.stringify(cuerpoDe(una)) === JSON.stringify(cuerpoDe(otra));

/** An optimistic update: gives the list as it will be once the queue is sent. */
export function conPendientes(entradas: Entrada[], capturas: Captura[]): Entrada[] {
  const lista = new Map(entradas.map((entrada) => [entrada.id, entrada]));
  for (const captura of capturas) {
    const entrada = { ...leerEntrada(captura.payload), id: idDeCaptura(captura) };
    const conocida = lista.get(entrada.id);
    // The known entry says more than the capture: its kind, and whether it has an hour.
    if (!conocida || !dicenLoMismo(conocida, entrada)) lista.set(entrada.id, entrada);
  }
  return [...lista.values()];
}

export const leerPendientes = async (): Promise<Captura[]> => (await copias()?.obtenerColaEventosAgenda()) ?? [];

/** Puts an entry into the queue, and gives its id there. Fails if the device can't store it. */
export async function dejarEnEspera(entrada: Entrada): Promise<string> {
  const almacen = copias();
  if (!almacen) throw new Error('Error de conexión');
  const cuerpo = cuerpoDe(entrada);
  return idDeCaptura(await almacen.encolarEventoAgenda(entrada.id ? { ...cuerpo, id_evento: entrada.id } : cuerpo));
}

/**
 * Changes an entry in the queue, or removes it without a new one. Tells whether it was there. While the queue is being
 * sent it can't be changed: this waits for the end.
 */
export async function cambiarEnEspera(id: string, entrada?: Entrada): Promise<boolean> {
  const suyas = async () => (await leerPendientes()).filter((captura) => idDeCaptura(captura) === id);
  const motor = window.TesmorOffline;
  if (!motor || !(await suyas()).length) return false;
  return motor.entreEnvios(async () => {
    const capturas = await suyas();
    for (const captura of capturas)
      if (entrada)
        await motor.DB.reemplazarEnCola('agenda', { ...captura, payload: cuerpoDe(entrada), negadaEn: undefined });
      else await motor.DB.eliminarDeColaEventosAgenda(captura.id);
    return capturas.length > 0;
  });
}
