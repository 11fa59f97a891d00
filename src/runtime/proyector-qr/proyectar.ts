import { html, render } from 'lit-html';
import { soloLaUltima } from '../la-ultima';
import type { PeticionRechazada } from '../peticiones/contestacion';
import { fueRechazado } from '../una-vez/noticia';
import { dibujarQr } from './dibujar';

interface Proyeccion {
  fin: AbortSignal;
  /** Places for the code and for the seconds until the next one, as text and as a bar that shrinks. */
  codigo: HTMLElement;
  cuenta: HTMLElement;
  barra: HTMLElement;
  /** Time that a code stays. */
  segundos: number;
  /** Gets the text of a new code, or fails with the reason. */
  pedir: () => Promise<string>;
  /** Runs when the server refuses a new code. Nothing is renewed then until `renovar`. */
  alFallar: (negativa: PeticionRechazada) => void;
}

/** Time until the next try when nobody has answered. */
const REINTENTO_MS = 5000;
/** Status by which a server asks for patience: all of a school's screens may share one address. */
const DEMASIADO_PRONTO = 429;
/** Time for which a code outlives its end while the next one is on its way. */
const GRACIA_MS = 3000;

/** Fetches the kit that draws codes, for pages on which most people project none. */
const traerDibujo = () => import('qr').catch((error) => console.warn('[Tesmor] Sin el dibujo del QR:', error));

/** Gives what stands in the code's place, to be read from the last row. */
function sinConexion(): HTMLElement {
  const lugar = document.createElement('div');
  lugar.className =
    'grid aspect-square place-content-center gap-2 rounded-card border-2 border-dashed border-line text-lg';
  lugar.setAttribute('role', 'status');
  render(html`<strong class="text-3xl">Sin conexión</strong> El código vuelve a salir solo.`, lugar);
  return lugar;
}

/**
 * Shows a code for others to scan, and renews it. Whatever was asked for earlier, only the newest code is drawn, and
 * none that has run out: without a network it goes, and a new one comes by itself. Gives `renovar`, which asks for one
 * at once.
 */
export function proyectarQr(proyeccion: Proyeccion): () => Promise<void> {
  const { fin, codigo, cuenta, barra, segundos, pedir, alFallar } = proyeccion;
  const preguntar = soloLaUltima();
  /** When the next code is asked for. Counts while `corre`: no request is on its way, and none was refused. */
  let siguiente = 0;
  let corre = false;
  /** When the drawn code goes, unless a new one has come. */
  let caduca = Number.POSITIVE_INFINITY;

  /** Shows and gives the seconds until then, by the clock: a computer that sleeps misses ticks. */
  const mostrar = (restantes = Math.max(0, Math.round((siguiente - Date.now()) / 1000))) => {
    cuenta.textContent = `${restantes}s`;
    barra.style.transition = restantes === segundos ? 'none' : 'transform 1s linear';
    barra.style.transform = `scaleX(${restantes / segundos})`;
    return restantes;
  };

  const esperar = (ms: number) => {
    siguiente = Date.now() + ms;
    corre = true;
  };

  const quitar = (...aviso: Node[]) => {
    caduca = Number.POSITIVE_INFINITY;
    codigo.replaceChildren(...aviso);
  };

  async function renovar(): Promise<void> {
    const esNuevo = preguntar();
    const esElUltimo = () => esNuevo() && !fin.aborted;
    corre = false;
    caduca = Math.max(caduca, Date.now() + GRACIA_MS);
    mostrar(segundos);
    try {
      const [texto] = await Promise.all([pedir(), traerDibujo()]);
      if (!esElUltimo()) return;
      dibujarQr(codigo, texto);
      esperar(segundos * 1000);
      caduca = siguiente + GRACIA_MS;
    } catch (error) {
      if (!esElUltimo()) return;
      if (fueRechazado(error) && error.estado !== DEMASIADO_PRONTO) {
        quitar();
        return alFallar(error);
      }
      esperar(REINTENTO_MS);
      mostrar();
      quitar(sinConexion());
    }
  }

  const reloj = setInterval(() => {
    if (document.hidden) return;
    if (corre && mostrar() === 0) void renovar();
    if (Date.now() >= caduca) quitar(sinConexion());
  }, 1000);
  fin.addEventListener('abort', () => clearInterval(reloj), { once: true });
  document.addEventListener('visibilitychange', () => corre && !document.hidden && renovar(), { signal: fin });
  // Keeps the page from beginning anew by itself, since nobody touches a projector for days. People may leave it.
  addEventListener('beforeunload', (salida) => salida.isTrusted || salida.preventDefault(), { signal: fin });
  void renovar();
  return renovar;
}
