import { BANDEJA_DEL_TUTOR } from '../../runtime/datos/sin-leer';
import { escucharEventos } from '../../runtime/eventos';
import { crearContador } from '../../shell/avisos/contador';
import { lecturas } from '../comun/datos/avisos';
import { idDelHijo } from '../comun/hijo';
import { anunciarSinLeer, INSIGNIAS } from '../comun/sin-leer';
import type { Tesmor } from './tesmor';

/** Keeps the number of unread notices about the page's child on the bell and in the menu, for every script of the page. */
export function empezarAContar(tesmor: Tesmor): void {
  const { actualizar, repetir } = crearContador({
    direccion: BANDEJA_DEL_TUTOR,
    insignias: INSIGNIAS,
    cada: 30_000,
    filtros: () => ({ idAlumnado: idDelHijo() }),
    descontar: lecturas.descontar,
    anunciar: ({ cuenta, ultimo }) => anunciarSinLeer(cuenta, ultimo),
  });
  tesmor.refreshTutorUnreadBadge = actualizar;
  tesmor.hasTutorUnreadPoller = true;
  void actualizar();
  repetir();
  escucharEventos({ notificaciones_updated: () => void actualizar() });
}
