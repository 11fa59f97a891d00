import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { prepararBuzon, TODAS } from '../../runtime/buzon/paginas';
import { mensajeDe } from '../../runtime/controles';
import {
  type AlertaDocente,
  marcarLeida,
  marcarTodasDelBuzon,
  pedirAlertas,
} from '../../runtime/datos/alertas-docente';
import { boton, escribir, mostrar, porId } from '../../runtime/elementos';
import { contar } from '../../runtime/formato/texto';
import { pintarInsignia } from '../../shell/avisos/contador';
import { INSIGNIAS } from '../../shell/avisos/contador-docente';
import { atenderPasosAtras } from '../comun/atras';
import { tarjeta } from './tarjeta';

/** On the page, on the bell and in the menu. */
function mostrarCuenta(sinLeer: number) {
  escribir('unread-counter-badge', contar(sinLeer, 'no leída', 'no leídas'));
  porId('unread-counter-badge').classList.toggle('is-info', sinLeer > 0);
  for (const insignia of document.querySelectorAll(INSIGNIAS)) pintarInsignia(insignia, sinLeer);
}

function mostrarFiltro(categoria: string) {
  mostrar(false, 'empty-state', 'pagination-container');
  for (const filtro of document.querySelectorAll<HTMLElement>('.filter-btn-pill')) {
    const esEste = filtro.dataset.categoria === categoria;
    filtro.classList.toggle('active', esEste);
    filtro.ariaPressed = String(esEste);
  }
}

/** Does what was pressed for, or says why not. */
async function intentar(accion: () => Promise<unknown>): Promise<void> {
  try {
    await accion();
  } catch (error) {
    console.warn('[BuzonProfesor] Sin hacer:', error);
    mostrarNotificacion(mensajeDe(error), 'error');
  }
}

/** What a teacher does with the alerts. */
export function prepararAlertas() {
  const buzon = prepararBuzon<AlertaDocente>({
    lugar: porId('notificaciones-container'),
    pedir: pedirAlertas,
    dibujar(alertas, hayMas) {
      mostrar(hayMas, 'pagination-container');
      mostrar(!alertas.length, 'empty-state');
      return alertas.map((alerta) => tarjeta(alerta, marcarComoLeida));
    },
    alElegir: mostrarFiltro,
    alContar: mostrarCuenta,
    copia: 'tesmor_cached_notificaciones',
    textos: {
      conCopia: 'Mostrando avisos guardados localmente (modo sin conexión).',
      sinCopia:
        'Ocurrió un inconveniente al conectar con el buzón institucional. Por favor intenta recargar la página.',
    },
  });
  atenderPasosAtras({
    dialogos: [],
    despues: () => (buzon.elegida() === TODAS ? undefined : () => buzon.abrir(TODAS)),
  });

  const marcarComoLeida = (id: string | number) =>
    intentar(async () => {
      await marcarLeida(String(id));
      buzon.marcar(String(id));
    });

  const marcarTodasComoLeidas = () =>
    intentar(async () => {
      await marcarTodasDelBuzon();
      buzon.marcar();
      mostrarNotificacion('Todas las notificaciones marcadas como leídas', 'success', { dura: 2500 });
    });

  const cargarMasNotificaciones = () =>
    intentar(async () => {
      const mas = boton('cargar-mas');
      mas.ariaBusy = 'true';
      await buzon.ampliar().finally(() => {
        mas.ariaBusy = null;
      });
    });

  return {
    cambiarFiltro: buzon.abrir,
    cargarMasNotificaciones,
    marcarComoLeida,
    marcarTodasComoLeidas,
    cargarNotificaciones: (ampliar = false) => (ampliar ? cargarMasNotificaciones() : buzon.abrir()),
    actualizarBadges: buzon.contar,
  };
}

/** What the inbox offers to others under plain names. */
export type FuncionesDelBuzon = ReturnType<typeof prepararAlertas>;
