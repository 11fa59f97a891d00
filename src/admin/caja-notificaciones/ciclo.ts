import { repetirALaVista } from '../../runtime/a-la-vista';
import { escucharEventos } from '../../runtime/eventos';

const CADA_MS = 30_000;

/** One run at a time, and one more where something came in meanwhile. */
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

/** Has the page follow what happens at school, while somebody sees it. */
export function seguirNovedades(vuelta: () => Promise<unknown>): void {
  const correr = deUnaEnUna(vuelta);
  escucharEventos({ notificaciones_updated: correr, asistencia_updated: correr, refresh_dashboard: correr });
  repetirALaVista(CADA_MS, () => navigator.onLine && correr());
}
