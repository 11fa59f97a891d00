import { repetirALaVista } from '../../runtime/a-la-vista';
import { escucharEventos } from '../../runtime/eventos';

const CADA_MS = 30_000;

/** Runs one at a time, and once more where it was asked for meanwhile. */
export function deUnaEnUna(vuelta: () => Promise<unknown>): () => Promise<void> {
  let enCurso = false;
  let hayOtra = false;
  return async () => {
    hayOtra = true;
    if (enCurso) return;
    enCurso = true;
    while (hayOtra) {
      hayOtra = false;
      await vuelta().catch((error) => console.warn('[Notificaciones] Sin novedades:', error));
    }
    enCurso = false;
  };
}

/** Follows what happens at school, while somebody sees the page. */
export function seguirNovedades(vuelta: () => Promise<unknown>): void {
  const correr = deUnaEnUna(vuelta);
  escucharEventos({ notificaciones_updated: correr, asistencia_updated: correr, refresh_dashboard: correr });
  repetirALaVista(CADA_MS, () => navigator.onLine && correr());
}
