// Loads, saves and deletes the teacher's own entries. Without a server they wait on the device.
import { listaDe } from '../../../runtime/registro';
import { traerConCopia } from '../../comun/con-copia';
import {
  type Entrada,
  eliminarEntrada,
  escribirEntrada,
  inicioDe,
  leerGuardada,
  pedirAgenda,
} from '../../comun/datos/agenda';
import { copias } from '../../comun/dispositivo';
import { enviarODejar } from '../../comun/enviar-o-dejar';
import { traerA } from '../datos';
import { estado } from '../estado';
import { cambiarEnEspera, conPendientes, dejarEnEspera, esDeAqui, leerPendientes } from './pendientes';

async function leerCopia(): Promise<Entrada[] | null> {
  const guardadas = await copias()?.obtenerEventosAgenda();
  return guardadas ? listaDe(guardadas, leerGuardada) : null;
}

/** Gives the entries shown; before the first answer, the device's copy. */
const entradasActuales = async () => estado.llegado.agenda ?? (await leerCopia()) ?? [];

async function cambiarLista(cambiar: (entradas: Entrada[]) => Entrada[]) {
  const entradas = cambiar(await entradasActuales());
  estado.llegado.agenda = entradas;
  await copias()?.guardarEventosAgenda(entradas);
}

export async function cargarEventosPersonales(): Promise<void> {
  await traerA('agenda', async () => {
    const { datos, motivo } = await traerConCopia(pedirAgenda, leerCopia);
    const entradas = conPendientes(datos, await leerPendientes());
    if (!motivo) await copias()?.guardarEventosAgenda(entradas);
    return { datos: entradas, motivo };
  });
}

/** Finds the server's id of an entry that waited here and has been sent since, by its title and its start. */
async function buscarEnviada(id: string): Promise<string> {
  const enviada = (await entradasActuales()).find((una) => una.id === id);
  await cargarEventosPersonales();
  const suya = (await entradasActuales()).find(
    (una) => enviada && !esDeAqui(una.id) && una.titulo === enviada.titulo && inicioDe(una) === inicioDe(enviada),
  );
  if (!suya) throw new Error('El servidor no tiene este evento. Inténtalo de nuevo más tarde.');
  return suya.id;
}

/** An optimistic update: shows an entry that waits in the outbox, and has that flushed. */
async function mostrarEnEspera(entrada: Entrada): Promise<'dispositivo'> {
  await cambiarLista((entradas) => [...new Map([...entradas, entrada].map((una) => [una.id, una])).values()]);
  void window.TesmorOffline?.actualizarBadgesTabbar();
  void window.TesmorOffline?.sincronizar();
  return 'dispositivo';
}

/**
 * Saves an entry, and tells where it is now. A new one has no id. Fails with the server's reason when it refuses the
 * entry for good.
 */
export async function guardarEntrada(entrada: Entrada): Promise<'servidor' | 'dispositivo'> {
  const { id } = entrada;
  if (esDeAqui(id) && !(await cambiarEnEspera(id, entrada)))
    return guardarEntrada({ ...entrada, id: await buscarEnviada(id) });
  if (esDeAqui(id)) return mostrarEnEspera(entrada);
  const dejar = async () => mostrarEnEspera({ ...entrada, id: await dejarEnEspera(entrada) });
  // An earlier change of the entry waits in the outbox: this one must arrive after it.
  if (await copias()?.hayAnterioresEnCola('agenda', { id_evento: id })) return dejar();
  const entrega = await enviarODejar(() => escribirEntrada(entrada), dejar);
  if ('espera' in entrega) return 'dispositivo';
  await cargarEventosPersonales();
  return 'servidor';
}

/** Deletes an entry from the server or from the device's queue. */
export async function quitarEntrada(id: string): Promise<void> {
  if (!esDeAqui(id)) await eliminarEntrada(id);
  const esperaba = await cambiarEnEspera(id);
  if (esDeAqui(id) && !esperaba) return quitarEntrada(await buscarEnviada(id));
  await cambiarLista((entradas) => entradas.filter((una) => una.id !== id));
}
