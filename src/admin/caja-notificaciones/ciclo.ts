import { repetirALaVista } from '../../runtime/a-la-vista';
import { comoMuchoCada } from '../../runtime/como-mucho-cada';
import { escucharEventos } from '../../runtime/eventos';

const CADA_MS = 30_000;

/** Follows what happens at school, while somebody sees the page. */
export function seguirNovedades(vuelta: () => Promise<unknown>): void {
  const seguir = comoMuchoCada(vuelta);
  escucharEventos({ notificaciones_updated: seguir, asistencia_updated: seguir, refresh_dashboard: seguir });
  repetirALaVista(CADA_MS, () => navigator.onLine && seguir());
}
