// Runs the moving background of the sign-in pages. It takes no input away from them, and rests while nobody looks.
import { debounce } from '../../runtime/debounce';
import { cederElPaso } from '../../runtime/inicio/documento';
import { crearEscena } from './escena';
import type { Tamano } from './molecula';
import { ID_LIENZO } from './superficie';
import { pintarTelon } from './telon';

const CUADROS_POR_SEGUNDO = 30;
const CUADRO_MS = 1000 / CUADROS_POR_SEGUNDO;
/** How much a frame may come early: screens tell its time a little inexactly. */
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
  let pintarFondo: ReturnType<typeof pintarTelon>;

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

  /** Fits the background to the window, in steps: between them the form answers to touch. */
  async function ajustar(): Promise<void> {
    tamano = tamanoDeVentana();
    await cederElPaso();
    pintarFondo = pintarTelon(tamano);
    await cederElPaso();
    escena.ajustar(tamano);
    await cederElPaso();
    ajustarLienzo();
  }

  return {
    ajustar,
    apuntar: ({ clientX, clientY }: { clientX: number; clientY: number }) =>
      escena.camara.apuntar(clientX, clientY, tamano),
    soltar: escena.camara.soltar,
    /** Moves the scene by so many milliseconds, never by a leap, and draws it. */
    avanzar(transcurrido: number): void {
      escena.avanzar(Math.min(transcurrido / CUADRO_DE_PANTALLA_MS, 3));
      dibujar();
    },
  };
}

type Escenario = ReturnType<typeof abrirEscenario>;

function seguirPuntero({ apuntar, soltar }: Escenario): void {
  const passive = { passive: true };
  const seguirDedo = ({ touches: [dedo] }: TouchEvent) => dedo && apuntar(dedo);
  window.addEventListener('pointermove', apuntar, passive);
  window.addEventListener('touchstart', seguirDedo, passive);
  window.addEventListener('touchmove', seguirDedo, passive);
  document.documentElement.addEventListener('pointerleave', soltar);
}

function crearCiclo({ avanzar }: Escenario) {
  let pendiente: number | undefined;
  let ultimoCuadro = 0;

  function dibujarCuadro(ahora: number): void {
    pendiente = requestAnimationFrame(dibujarCuadro);
    const transcurrido = ahora - ultimoCuadro;
    if (transcurrido < CUADRO_MS - TOLERANCIA_MS) return;
    ultimoCuadro = ahora;
    avanzar(transcurrido);
  }

  return {
    parar(): void {
      if (pendiente !== undefined) cancelAnimationFrame(pendiente);
      pendiente = undefined;
    },
    arrancar(): void {
      if (pendiente !== undefined) return;
      ultimoCuadro = performance.now();
      pendiente = requestAnimationFrame(dibujarCuadro);
    },
  };
}

/** Starts the background, once on each page and never for who wants less motion. */
export async function iniciarFondo(): Promise<void> {
  const menosMovimiento = matchMedia('(prefers-reduced-motion: reduce)');
  if (window.__TESMOR_MOLECULAR_INITIALIZED__ || menosMovimiento.matches) return;
  const lienzo = colocarLienzo();
  const contexto = lienzo.getContext('2d', { alpha: false }) ?? lienzo.getContext('2d');
  if (!contexto) return;
  window.__TESMOR_MOLECULAR_INITIALIZED__ = true;

  const escenario = abrirEscenario(lienzo, contexto);
  await escenario.ajustar();
  const { arrancar, parar } = crearCiclo(escenario);
  const seguirOParar = () => (document.hidden || menosMovimiento.matches ? parar() : arrancar());
  window.addEventListener('resize', debounce(escenario.ajustar, 150), { passive: true });
  document.addEventListener('visibilitychange', seguirOParar);
  menosMovimiento.addEventListener('change', seguirOParar);
  seguirPuntero(escenario);
  seguirOParar();
}
