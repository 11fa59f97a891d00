// The moving background of the sign-in pages. It takes no input away from them and rests while nobody looks.
import { debounce } from '../../runtime/debounce';
import { cederElPaso } from '../../runtime/inicio/documento';
import { crearEscena } from './escena';
import type { Tamano } from './molecula';
import { ID_LIENZO } from './superficie';
import { rebuildBackgroundCache } from './telon';

const TARGET_FPS = 30;
const FRAME_INTERVAL_MS = 1000 / TARGET_FPS;
/** Screens tell the time of a frame a little early or late. */
const TOLERANCIA_MS = 1;
const CUADRO_DE_PANTALLA_MS = 1000 / 60;
const NITIDEZ_MAXIMA = 1.35;

const LUGAR = {
  position: 'fixed',
  top: '0',
  left: '0',
  width: '100%',
  height: '100%',
  'pointer-events': 'none',
  'z-index': '0',
  display: 'block',
};

function colocarLienzo(): HTMLCanvasElement {
  const hallado = document.getElementById(ID_LIENZO);
  const lienzo = hallado instanceof HTMLCanvasElement ? hallado : document.createElement('canvas');
  if (lienzo !== hallado) {
    lienzo.id = ID_LIENZO;
    document.body.prepend(lienzo);
  }
  for (const [propiedad, valor] of Object.entries(LUGAR)) lienzo.style.setProperty(propiedad, valor, 'important');
  return lienzo;
}

const tamanoDeVentana = (): Tamano => ({ width: window.innerWidth || 1280, height: window.innerHeight || 720 });

/** Draws the scene on the whole window. It must be fitted to the window first, and whenever that changes. */
function abrirEscenario(lienzo: HTMLCanvasElement, contexto: CanvasRenderingContext2D) {
  const escena = crearEscena();
  let tamano: Tamano;
  let pintarFondo: ReturnType<typeof rebuildBackgroundCache>;

  function dibujar(): void {
    pintarFondo(contexto);
    escena.dibujar(contexto);
  }

  function ajustarLienzo(): void {
    const dpr = Math.min(window.devicePixelRatio || 1, NITIDEZ_MAXIMA);
    lienzo.width = Math.max(1, Math.floor(tamano.width * dpr));
    lienzo.height = Math.max(1, Math.floor(tamano.height * dpr));
    contexto.scale(dpr, dpr);
    dibujar(); // a canvas loses its picture with its size
  }

  /** The form answers to touch between the steps. */
  async function resize(): Promise<void> {
    tamano = tamanoDeVentana();
    await cederElPaso();
    pintarFondo = rebuildBackgroundCache(tamano);
    await cederElPaso();
    escena.resize(tamano);
    await cederElPaso();
    ajustarLienzo();
  }

  return {
    resize,
    updatePointer: ({ clientX, clientY }: { clientX: number; clientY: number }) =>
      escena.camara.updatePointer(clientX, clientY, tamano),
    soltar: escena.camara.soltar,
    /** Goes on by so many milliseconds, never by a leap. */
    avanzar(transcurrido: number): void {
      escena.avanzar(Math.min(transcurrido / CUADRO_DE_PANTALLA_MS, 3));
      dibujar();
    },
  };
}

type Escenario = ReturnType<typeof abrirEscenario>;

function seguirPuntero({ updatePointer, soltar }: Escenario): void {
  const passive = { passive: true };
  const seguirDedo = ({ touches: [dedo] }: TouchEvent) => dedo && updatePointer(dedo);
  window.addEventListener('pointermove', updatePointer, passive);
  window.addEventListener('touchstart', seguirDedo, passive);
  window.addEventListener('touchmove', seguirDedo, passive);
  document.documentElement.addEventListener('pointerleave', soltar);
}

function crearCiclo({ avanzar }: Escenario) {
  let pendiente: number | undefined;
  let ultimoCuadro = 0;

  function render(ahora: number): void {
    pendiente = requestAnimationFrame(render);
    const transcurrido = ahora - ultimoCuadro;
    if (transcurrido < FRAME_INTERVAL_MS - TOLERANCIA_MS) return;
    ultimoCuadro = ahora;
    avanzar(transcurrido);
  }

  return {
    stopLoop(): void {
      if (pendiente !== undefined) cancelAnimationFrame(pendiente);
      pendiente = undefined;
    },
    startLoop(): void {
      if (pendiente !== undefined) return;
      ultimoCuadro = performance.now();
      pendiente = requestAnimationFrame(render);
    },
  };
}

/** Starts the background, once on each page and never for who wants less motion. */
export async function initTesmorMolecularEngine(): Promise<void> {
  const menosMovimiento = matchMedia('(prefers-reduced-motion: reduce)');
  if (window.__TESMOR_MOLECULAR_INITIALIZED__ || menosMovimiento.matches) return;
  const lienzo = colocarLienzo();
  const contexto = lienzo.getContext('2d', { alpha: false }) ?? lienzo.getContext('2d');
  if (!contexto) return;
  window.__TESMOR_MOLECULAR_INITIALIZED__ = true;

  const escenario = abrirEscenario(lienzo, contexto);
  await escenario.resize();
  const { startLoop, stopLoop } = crearCiclo(escenario);
  const seguirOParar = () => (document.hidden || menosMovimiento.matches ? stopLoop() : startLoop());
  window.addEventListener('resize', debounce(escenario.resize, 150), { passive: true });
  document.addEventListener('visibilitychange', seguirOParar);
  menosMovimiento.addEventListener('change', seguirOParar);
  seguirPuntero(escenario);
  seguirOParar();
}
