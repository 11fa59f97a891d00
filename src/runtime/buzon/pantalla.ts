// Answers what people do on the page of an inbox, which `src/pages/buzon` writes.
import { mostrarNotificacion } from '../avisos/notificacion';
import { mensajeDe } from '../controles';
import type { Aviso } from '../datos/avisos';
import { botonPorId, escribir, mostrar, porId } from '../elementos';
import { pluralizar } from '../formato/texto';
import { porPartes } from '../listas/por-partes';
import { prepararBuzon } from './paginas';
import { tarjeta, type Vista } from './tarjeta';

type OpcionesDelBuzon = Parameters<typeof prepararBuzon<Aviso>>[0];

interface Opciones extends Pick<OpcionesDelBuzon, 'pedir' | 'copia' | 'textos'> {
  vista: Vista;
  /** Marks a notice as read, and is done as soon as it may look so. */
  leer: (id: string) => Promise<unknown>;
  leerTodas: (alcance: { hasta: number; cuantas: number }) => Promise<unknown>;
  /** Shows the number of unread notices outside of the page's own content. */
  alContar: (sinLeer: number) => void;
}

const filtros = () => document.querySelectorAll<HTMLElement>('.filter-btn-pill');

function mostrarFiltro(categoria: string) {
  mostrar(false, 'empty-state', 'pagination-container');
  for (const filtro of filtros()) {
    const esEste = filtro.dataset.categoria === categoria;
    filtro.classList.toggle('active', esEste);
    filtro.ariaPressed = String(esEste);
  }
}

/** Does what somebody pressed for, or says why not. */
async function intentar(accion: () => Promise<unknown>): Promise<void> {
  try {
    await accion();
  } catch (error) {
    console.warn('[Buzón] Sin hacer:', error);
    mostrarNotificacion(mensajeDe(error), 'error');
  }
}

const funcionesDe = (
  buzon: ReturnType<typeof prepararBuzon<Aviso>>,
  { leer, leerTodas }: Pick<Opciones, 'leer' | 'leerTodas'>,
) => {
  const cargarMasNotificaciones = () =>
    intentar(async () => {
      const mas = botonPorId('cargar-mas');
      mas.ariaBusy = 'true';
      await buzon.ampliar().finally(() => {
        mas.ariaBusy = null;
      });
    });
  return {
    cambiarFiltro: buzon.abrir,
    cargarMasNotificaciones,
    marcarComoLeida: (id: string | number) =>
      intentar(async () => {
        await leer(String(id));
        buzon.marcar(String(id));
      }),
    marcarTodasComoLeidas: () =>
      intentar(async () => {
        await leerTodas(buzon.alcance());
        buzon.marcar();
        mostrarNotificacion('Todas las notificaciones marcadas como leídas', 'success', { dura: 2500 });
      }),
    cargarNotificaciones: (ampliar = false) => (ampliar ? cargarMasNotificaciones() : buzon.abrir()),
    actualizarBadges: buzon.contar,
  };
};

/** Functions that an inbox offers to others under plain names. */
export type FuncionesDelBuzon = ReturnType<typeof funcionesDe>;

/** Makes the page usable. It shows nothing before `abrir`. */
export function prepararPantalla({ vista, alContar, ...opciones }: Opciones) {
  const buzon = prepararBuzon<Aviso>({
    ...opciones,
    lugar: porId('notificaciones-container'),
    dibujar(avisos, hayMas) {
      mostrar(hayMas, 'pagination-container');
      mostrar(!avisos.length, 'empty-state');
      return porPartes(
        avisos,
        ({ id }) => id,
        (aviso) => tarjeta(aviso, vista, funciones.marcarComoLeida),
      );
    },
    alElegir: mostrarFiltro,
    alContar(sinLeer) {
      escribir('unread-counter-badge', pluralizar(sinLeer, 'no leída', 'no leídas'));
      porId('unread-counter-badge').classList.toggle('is-info', sinLeer > 0);
      alContar(sinLeer);
    },
  });
  const funciones = funcionesDe(buzon, opciones);
  Object.assign(window, funciones);
  for (const filtro of filtros()) filtro.addEventListener('click', () => buzon.abrir(filtro.dataset.categoria));
  botonPorId('cargar-mas').addEventListener('click', funciones.cargarMasNotificaciones);
  botonPorId('marcar-todas').addEventListener('click', funciones.marcarTodasComoLeidas);
  return buzon;
}
