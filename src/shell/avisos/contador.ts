import { repetirALaVista } from '../../runtime/a-la-vista';
import { contarSinLeer, type SinLeer } from '../../runtime/datos/sin-leer';

const textoDeInsignia = (cuenta: number) => (cuenta > 99 ? '99+' : String(cuenta));

export function pintarInsignia(insignia: Element, cuenta: number) {
  const texto = textoDeInsignia(cuenta);
  insignia.textContent = texto;
  insignia.classList.toggle('hidden', cuenta === 0);
  const portador = insignia.closest<HTMLElement>('a, button');
  const nombre = portador?.title || portador?.dataset.tooltip;
  if (nombre) portador?.setAttribute('aria-label', cuenta > 0 ? `${nombre} ${texto} sin leer` : nombre);
}

export function pintarInsignias(insignias: string, cuenta: number) {
  for (const insignia of document.querySelectorAll(insignias)) pintarInsignia(insignia, cuenta);
}

/** Has the installed app's icon count anew: by itself only a push message changes it. */
function contarEnElIcono() {
  if (matchMedia('(display-mode: standalone)').matches)
    navigator.serviceWorker?.controller?.postMessage({ type: 'UPDATE_BADGE' });
}

interface Contador {
  direccion: string;
  /** The badges that show the count. */
  insignias: string;
  /** Milliseconds between two refreshes of a visible page. */
  cada: number;
  /** Something that may change the count while the page starts: the server is asked after it. */
  antes?: Promise<unknown>;
  /** Narrows the count, for example to one child. */
  filtros?: () => Record<string, string>;
  /** Takes off what has been read and the server doesn't know yet. */
  descontar?: (cuenta: number) => number;
  /** Tells the page each count. */
  anunciar?: (sinLeer: SinLeer) => unknown;
}

/** Keeps an unread count on its badges; `repetir` polls the server for it. */
export function crearContador({
  direccion,
  insignias,
  cada,
  antes = Promise.resolve(),
  filtros,
  descontar = (cuenta) => cuenta,
  anunciar,
}: Contador) {
  let ultima = antes;
  let siguiente: Promise<void> | undefined;
  let contadas: number | undefined;

  async function contar(): Promise<void> {
    siguiente = undefined;
    if (!navigator.onLine) return;
    try {
      const delServidor = await contarSinLeer(direccion, filtros?.());
      if (!delServidor) return;
      if (delServidor.cuenta !== contadas) contarEnElIcono();
      contadas = delServidor.cuenta;
      const sinLeer = { ...delServidor, cuenta: descontar(delServidor.cuenta) };
      pintarInsignias(insignias, sinLeer.cuenta);
      anunciar?.(sinLeer);
    } catch (error) {
      console.debug('[layout-common] Error no bloqueante:', error);
    }
  }

  /** Counts anew, one request at a time: whoever asks while one is under way shares the next. */
  function actualizar(): Promise<void> {
    siguiente ??= ultima.then(contar);
    ultima = siguiente;
    return siguiente;
  }

  return { actualizar, repetir: () => repetirALaVista(cada, actualizar) };
}
