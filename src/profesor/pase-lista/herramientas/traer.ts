import { conModulo } from '../../../runtime/con-modulo';

type Herramientas = typeof import('./herramientas');

let traidas: Herramientas | undefined;

export const traerHerramientas = async (): Promise<Herramientas> => {
  traidas ??= await import('./herramientas');
  return traidas;
};

/** What cannot be on, or open, before its script has come. */
export const herramientasTraidas = (): Herramientas | undefined => traidas;

export const conHerramientas = <Datos extends unknown[]>(
  hacer: (herramientas: Herramientas, ...datos: Datos) => unknown,
) => conModulo(traerHerramientas, hacer);
