// The moving background of the sign-in pages. It takes no input away from them and rests while nobody looks.
import { debounce } from '../../runtime/debounce';
import { cederElPaso } from '../../runtime/inicio/documento';
import { createScene } from './escena';
import type { Size } from './molecula';
import { CANVAS_ID } from './superficie';
import { rebuildBackgroundCache } from './telon';

const TARGET_FPS = 30;
const FRAME_INTERVAL_MS = 1000 / TARGET_FPS;
/** Screens tell the time of a frame a little early or late. */
const TOLERANCE_MS = 1;
const SCREEN_FRAME_MS = 1000 / 60;
const SHARPEST = 1.35;

const PLACE = {
  position: 'fixed',
  top: '0',
  left: '0',
  width: '100%',
  height: '100%',
  'pointer-events': 'none',
  'z-index': '0',
  display: 'block',
};

function placeCanvas(): HTMLCanvasElement {
  const found = document.getElementById(CANVAS_ID);
  const canvas = found instanceof HTMLCanvasElement ? found : document.createElement('canvas');
  if (canvas !== found) {
    canvas.id = CANVAS_ID;
    document.body.prepend(canvas);
  }
  for (const [property, value] of Object.entries(PLACE)) canvas.style.setProperty(property, value, 'important');
  return canvas;
}

const windowSize = (): Size => ({ width: window.innerWidth || 1280, height: window.innerHeight || 720 });

/** Draws the scene on the whole window. It must be fitted to the window first, and whenever that changes. */
function openStage(canvas: HTMLCanvasElement, context: CanvasRenderingContext2D) {
  const scene = createScene();
  let size: Size;
  let paintBackground: ReturnType<typeof rebuildBackgroundCache>;

  function draw(): void {
    paintBackground(context);
    scene.draw(context);
  }

  function resizeCanvas(): void {
    const dpr = Math.min(window.devicePixelRatio || 1, SHARPEST);
    canvas.width = Math.max(1, Math.floor(size.width * dpr));
    canvas.height = Math.max(1, Math.floor(size.height * dpr));
    context.scale(dpr, dpr);
    draw(); // a canvas loses its picture with its size
  }

  /** The form answers to touch between the steps. */
  async function resize(): Promise<void> {
    size = windowSize();
    await cederElPaso();
    paintBackground = rebuildBackgroundCache(size);
    await cederElPaso();
    scene.resize(size);
    await cederElPaso();
    resizeCanvas();
  }

  return {
    resize,
    updatePointer: ({ clientX, clientY }: { clientX: number; clientY: number }) =>
      scene.camera.updatePointer(clientX, clientY, size),
    letGo: scene.camera.letGo,
    /** Goes on by so many milliseconds, never by a leap. */
    play(elapsed: number): void {
      scene.advance(Math.min(elapsed / SCREEN_FRAME_MS, 3));
      draw();
    },
  };
}

type Stage = ReturnType<typeof openStage>;

function followPointer({ updatePointer, letGo }: Stage): void {
  const passive = { passive: true };
  const followTouch = ({ touches: [first] }: TouchEvent) => first && updatePointer(first);
  window.addEventListener('pointermove', updatePointer, passive);
  window.addEventListener('touchstart', followTouch, passive);
  window.addEventListener('touchmove', followTouch, passive);
  document.documentElement.addEventListener('pointerleave', letGo);
}

function createLoop({ play }: Stage) {
  let pending: number | undefined;
  let lastFrame = 0;

  function render(now: number): void {
    pending = requestAnimationFrame(render);
    const elapsed = now - lastFrame;
    if (elapsed < FRAME_INTERVAL_MS - TOLERANCE_MS) return;
    lastFrame = now;
    play(elapsed);
  }

  return {
    stopLoop(): void {
      if (pending !== undefined) cancelAnimationFrame(pending);
      pending = undefined;
    },
    startLoop(): void {
      if (pending !== undefined) return;
      lastFrame = performance.now();
      pending = requestAnimationFrame(render);
    },
  };
}

/** Starts the background, once on each page and never for who wants less motion. */
export async function initTesmorMolecularEngine(): Promise<void> {
  const lessMotion = matchMedia('(prefers-reduced-motion: reduce)');
  if (window.__TESMOR_MOLECULAR_INITIALIZED__ || lessMotion.matches) return;
  const canvas = placeCanvas();
  const context = canvas.getContext('2d', { alpha: false }) ?? canvas.getContext('2d');
  if (!context) return;
  window.__TESMOR_MOLECULAR_INITIALIZED__ = true;

  const stage = openStage(canvas, context);
  await stage.resize();
  const { startLoop, stopLoop } = createLoop(stage);
  const startOrStop = () => (document.hidden || lessMotion.matches ? stopLoop() : startLoop());
  window.addEventListener('resize', debounce(stage.resize, 150), { passive: true });
  document.addEventListener('visibilitychange', startOrStop);
  lessMotion.addEventListener('change', startOrStop);
  followPointer(stage);
  startOrStop();
}
