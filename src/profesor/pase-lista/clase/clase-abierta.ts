// A phone ends pages that are out of sight, and loads them anew: the class that was open then comes back with them.

let espera: ReturnType<typeof setTimeout> | undefined;

/**
 * Keeps with the page's visit which class is open on which day, or that none is. Phones take long for that: whoever presses
 * a class does not wait for it.
 */
export function recordarClase(fecha?: string, idClase?: string): void {
  clearTimeout(espera);
  espera = setTimeout(() => history.replaceState({ ...history.state, claseAbierta: fecha && { fecha, idClase } }, ''));
}

/** The class that was open on that day when the page ended. */
export function claseQueSeQuedoAbierta(dia: string): string | undefined {
  const { fecha, idClase } = history.state?.claseAbierta ?? {};
  return fecha === dia ? idClase : undefined;
}
