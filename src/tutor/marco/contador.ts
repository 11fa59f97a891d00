import { BANDEJA_DEL_TUTOR, contarSinLeer } from '../../runtime/datos/sin-leer';
import { escucharEventos } from '../../runtime/eventos';
import { crearContador, pintarInsignias } from '../../shell/avisos/contador';
import { lecturas } from '../comun/datos/avisos';
import { hijosGuardados, idDelHijo } from '../comun/hijo';
import { alContarSinLeer, anunciarSinLeer, INSIGNIAS } from '../comun/sin-leer';
import type { Tesmor } from './tesmor';

/**
 * Has the bell, which opens the latest notices about every child, count the other children's, too. Gives the function
 * that asks for them: a parent who looks at one child would not hear that another one is missing.
 */
function contarDeTodos(): () => Promise<void> {
  let delHijo = 0;
  let deOtros = 0;
  const pintar = () => pintarInsignias('#tutor-notif-badge', delHijo + deOtros);
  alContarSinLeer(({ unreadCount }) => {
    delHijo = unreadCount;
    pintar();
  });
  return async () => {
    if (hijosGuardados().length < 2) return;
    const deTodos = await contarSinLeer(BANDEJA_DEL_TUTOR);
    if (!deTodos) return;
    deOtros = Math.max(0, lecturas.descontar(deTodos.cuenta) - delHijo);
    pintar();
  };
}

/**
 * Keeps the number of unread notices about the page's child on the bell and in the menu, for every script of the page.
 */
export function empezarAContar(tesmor: Tesmor): void {
  const contarOtros = contarDeTodos();
  const { actualizar, repetir } = crearContador({
    direccion: BANDEJA_DEL_TUTOR,
    insignias: INSIGNIAS,
    cada: 30_000,
    filtros: () => ({ idAlumnado: idDelHijo() }),
    descontar: lecturas.descontar,
    anunciar({ cuenta, ultimo }) {
      anunciarSinLeer(cuenta, ultimo);
      contarOtros().catch((error) => console.debug('[Avisos] Sin contar los de otros hijos:', error));
    },
  });
  tesmor.refreshTutorUnreadBadge = actualizar;
  tesmor.hasTutorUnreadPoller = true;
  void actualizar();
  repetir();
  escucharEventos({ notificaciones_updated: () => void actualizar() }, { alOir: () => void actualizar() });
}
