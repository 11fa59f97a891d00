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

export const conHerramientas = <Datos extends unknown[]>(
  hacer: (herramientas: Herramientas, ...datos: Datos) => unknown,
) => conModulo(traerHerramientas, hacer);
