import { conModulo } from '../../../runtime/con-modulo';

type Herramientas = typeof import('./herramientas');

let traidas: Herramientas | undefined;

export const traerHerramientas = async (): Promise<Herramientas> => {
  if (traidas) return traidas;
  const todas = await import('./herramientas');
  await todas.preparar();
  traidas = todas;
  return todas;
};

/** Gives the tools if their script is here. Before that none can be open. */
export const herramientasTraidas = (): Herramientas | undefined => traidas;

/** Fetches the tools, and what reads credentials, for a time without a network. */
export async function guardarHerramientas(): Promise<void> {
  try {
    await (await traerHerramientas()).prepararLectorDeCredenciales();
  } catch (error) {
    console.warn('[Pase de lista] Sin herramientas por si falta la red:', error);
  }
}

/** Gives one of the tools as a function that can be called before its script is here. */
export const herramienta = <Nombre extends keyof Herramientas>(nombre: Nombre) =>
  conModulo(traerHerramientas, (todas, ...datos: Parameters<Herramientas[Nombre]>) =>
    (todas[nombre] as (...datos: unknown[]) => unknown)(...datos),
  );
