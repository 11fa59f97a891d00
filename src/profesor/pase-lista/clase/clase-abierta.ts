// A phone ends pages that are out of sight, and loads them anew: the class that was open then comes back with them.

/** Keeps with the page's visit which class is open on which day, or that none is. */
export const recordarClase = (fecha?: string, idClase?: string): void =>
  history.replaceState({ ...history.state, claseAbierta: fecha && { fecha, idClase } }, '');

/** The class that was open on that day when the page ended. */
export function claseQueSeQuedoAbierta(dia: string): string | undefined {
  const { fecha, idClase } = history.state?.claseAbierta ?? {};
  return fecha === dia ? idClase : undefined;
}
