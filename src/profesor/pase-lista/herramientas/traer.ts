import { conModulo } from '../../../runtime/con-modulo';

type Herramientas = typeof import('./herramientas');

let traidas: Herramientas | undefined;

export const traerHerramientas = async (): Promise<Herramientas> => {
  traidas ??= await import('./herramientas');
  return traidas;
};

/** What cannot be on, or open, before its script has come. */
export const herramientasTraidas = (): Herramientas | undefined => traidas;

/** Has them at hand for when the network is gone. Where a service worker does that, nothing is fetched here. */
export async function guardarHerramientas(): Promise<void> {
  try {
    if (!(await navigator.serviceWorker?.getRegistration())) await traerHerramientas();
  } catch (error) {
    console.warn('[Pase de lista] Sin herramientas por si falta la red:', error);
  }
}

/** One of them by its name, to be called like any function: it waits for its script. */
export const herramienta = <Nombre extends keyof Herramientas>(nombre: Nombre) =>
  conModulo(traerHerramientas, (todas, ...datos: Parameters<Herramientas[Nombre]>) =>
    (todas[nombre] as (...datos: unknown[]) => unknown)(...datos),
  );
