import { soloLaUltima } from '../la-ultima';
import { dibujarQr } from './dibujar';

interface Proyeccion {
  /** Ends the projection. */
  fin: AbortSignal;
  /** Places for the code and for the seconds until the next one, as text and as a bar that shrinks. */
  codigo: HTMLElement;
  cuenta: HTMLElement;
  barra: HTMLElement;
  /** Time that a code stays. */
  segundos: number;
  /** Gets the text of a new code, or fails with the reason. */
  pedir: () => Promise<string>;
  /** Runs when there is no new code. The old one stays, and nothing is renewed until `renovar`. */
  alFallar: (error: unknown) => void;
}

/**
 * Shows a code for others to scan, and renews it. Whatever was asked for earlier, only the newest code is drawn. Gives
 * `renovar`, which asks for a new code at once.
 */
export function proyectarQr(proyeccion: Proyeccion): () => Promise<void> {
  const { fin, codigo, cuenta, barra, segundos, pedir, alFallar } = proyeccion;
  const preguntar = soloLaUltima();
  let vence = 0;
  let corre = false;

  /** Shows and gives the seconds that the code has left, by the clock: a computer that sleeps misses ticks. */
  const mostrar = (restantes = Math.max(0, Math.round((vence - Date.now()) / 1000))) => {
    cuenta.textContent = `${restantes}s`;
    barra.style.transition = restantes === segundos ? 'none' : 'transform 1s linear';
    barra.style.transform = `scaleX(${restantes / segundos})`;
    return restantes;
  };

  async function renovar(): Promise<void> {
    const esNuevo = preguntar();
    const esElUltimo = () => esNuevo() && !fin.aborted;
    corre = false;
    mostrar(segundos);
    try {
      const texto = await pedir();
      if (!esElUltimo()) return;
      dibujarQr(codigo, texto);
      vence = Date.now() + segundos * 1000;
      corre = true;
    } catch (error) {
      if (esElUltimo()) alFallar(error);
    }
  }

  const reloj = setInterval(() => {
    if (corre && !document.hidden && mostrar() === 0) void renovar();
  }, 1000);
  fin.addEventListener('abort', () => clearInterval(reloj), { once: true });
  document.addEventListener('visibilitychange', () => corre && !document.hidden && renovar(), { signal: fin });
  // Keeps the page from beginning anew by itself, since nobody touches a projector for days. People may leave it.
  addEventListener('beforeunload', (salida) => salida.isTrusted || salida.preventDefault(), { signal: fin });
  void renovar();
  return renovar;
}
