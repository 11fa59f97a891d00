import type { Respuesta } from '../../runtime/tipos/respuesta';
import { pedir } from '../pedir';

export const textoDeInsignia = (cuenta: number) => (cuenta > 99 ? '99+' : String(cuenta));

export function pintarInsignia(insignia: Element, cuenta: number) {
  const texto = textoDeInsignia(cuenta);
  if (cuenta > 0) insignia.textContent = texto;
  insignia.classList.toggle('hidden', cuenta === 0);
  const portador = insignia.closest<HTMLElement>('a, button');
  const nombre = portador?.title || portador?.dataset.tooltip;
  if (nombre) portador?.setAttribute('aria-label', cuenta > 0 ? `${nombre} ${texto} sin leer` : nombre);
}

interface Contador {
  direccion: string;
  /** The badges that show the count. */
  insignias: string;
  /** Milliseconds between two refreshes of a visible page. */
  cada: number;
}

/** Keeps an unread count on its badges. Answers may overtake each other: only the latest request's is drawn. */
export function crearContador({ direccion, insignias, cada }: Contador) {
  let ultima = 0;

  async function actualizar(): Promise<void> {
    const propia = ++ultima;
    try {
      const respuesta = await pedir(direccion);
      const { success, count = 0 }: Respuesta<never, { count: number }> = await respuesta.json();
      if (success !== true || propia !== ultima) return;
      for (const insignia of document.querySelectorAll(insignias)) pintarInsignia(insignia, count);
    } catch (error) {
      console.debug('[layout-common] Error no bloqueante:', error);
    }
  }

  function repetir() {
    setInterval(() => {
      if (!document.hidden) void actualizar();
    }, cada);
    document.addEventListener('visibilitychange', () => {
      if (!document.hidden) void actualizar();
    });
  }

  return { actualizar, repetir };
}
