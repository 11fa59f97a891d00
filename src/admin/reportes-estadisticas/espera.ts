import { escribir, mostrar } from '../../runtime/elementos';

type Contenido = 'tablero' | 'informe';

const enCurso = new Map<Contenido, AbortController>();

/** Earlier requests that a new one ends. A report does not keep the figures below it from coming. */
const RELEVA: Record<Contenido, Contenido[]> = { tablero: ['tablero', 'informe'], informe: ['informe'] };

/**
 * Covers the page while its content is asked for. Gives nothing where somebody has asked anew meanwhile: those requests
 * end at once, since a browser sends only six at a time.
 */
export async function enEspera<Datos>(
  contenido: Contenido,
  mientras: string,
  pedir: (corte: AbortSignal) => Promise<Datos>,
): Promise<Datos | undefined> {
  for (const anterior of RELEVA[contenido]) enCurso.get(anterior)?.abort();
  const este = new AbortController();
  enCurso.set(contenido, este);
  escribir('loading-titulo', mientras);
  mostrar(true, 'loading-overlay');
  try {
    const datos = await pedir(este.signal);
    return este.signal.aborted ? undefined : datos;
  } catch (error) {
    if (este.signal.aborted) return undefined;
    throw error;
  } finally {
    if (enCurso.get(contenido) === este) enCurso.delete(contenido);
    mostrar(enCurso.size > 0, 'loading-overlay');
  }
}
