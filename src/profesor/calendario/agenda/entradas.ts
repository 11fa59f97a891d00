// Loads, saves and deletes the teacher's own entries. Without a server they wait on the device.
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { listaDe } from '../../../runtime/registro';
import { traerConCopia } from '../../comun/con-copia';
import {
  agregarEntrada,
  cambiarEntrada,
  type Entrada,
  eliminarEntrada,
  inicioDe,
  leerGuardada,
  pedirAgenda,
} from '../../comun/datos/agenda';
import { copias, sinConexion } from '../../comun/dispositivo';
import { traerA } from '../datos';
import { estado } from '../estado';
import { cambiarEnEspera, conPendientes, dejarEnEspera, esDeAqui, leerPendientes } from './pendientes';

/** Statuses of refusals that are final. 200 is among them, since some refusals come with it. */
const DEFINITIVOS = [200, 400, 404, 422];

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

/** Sends an entry, and tells whether the server took it. Behind an earlier change that still waits it must wait, too. */
async function mandar(entrada: Entrada): Promise<boolean> {
  if (sinConexion() || (await copias()?.hayAnterioresEnCola('agenda', { id_evento: entrada.id }))) return false;
  const respuesta = await (entrada.id ? cambiarEntrada : agregarEntrada)(entrada).catch(() => undefined);
  if (respuesta && !respuesta.aceptada && DEFINITIVOS.includes(respuesta.estado))
    throw new PeticionRechazada(respuesta.mensaje, respuesta.estado);
  return respuesta?.aceptada ?? false;
}

/** Shows an entry that waits on the device, and has the device try to send it. */
async function mostrarEnEspera(entrada: Entrada) {
  await cambiarLista((entradas) => [...new Map([...entradas, entrada].map((una) => [una.id, una])).values()]);
  void window.TesmorOffline?.actualizarBadgesTabbar();
  void window.TesmorOffline?.sincronizar();
}

/**
 * Saves an entry, and tells where it is now. A new one has no id. Fails with the server's reason when it refuses the entry
 * for good.
 */
export async function guardarEntrada(entrada: Entrada): Promise<'servidor' | 'dispositivo'> {
  const { id } = entrada;
  if (esDeAqui(id) && !(await cambiarEnEspera(id, entrada)))
    return guardarEntrada({ ...entrada, id: await buscarEnviada(id) });
  if (esDeAqui(id)) await mostrarEnEspera(entrada);
  else if (!(await mandar(entrada))) await mostrarEnEspera({ ...entrada, id: await dejarEnEspera(entrada) });
  else {
    await cargarEventosPersonales();
    return 'servidor';
  }
  return 'dispositivo';
}

/** Deletes an entry from the server or from the device's queue. */
export async function quitarEntrada(id: string): Promise<void> {
  if (!esDeAqui(id)) await eliminarEntrada(id);
  const esperaba = await cambiarEnEspera(id);
  if (esDeAqui(id) && !esperaba) return quitarEntrada(await buscarEnviada(id));
  await cambiarLista((entradas) => entradas.filter((una) => una.id !== id));
}
