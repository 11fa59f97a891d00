// Remembers the open class for when the page is loaded anew: phones end pages that are out of sight.

let espera: ReturnType<typeof setTimeout> | undefined;

/**
 * Writes into the browser's history which class is open on which day, or that none is. Phones take long for that, so it is done
 * after the press that opens a class.
 */
export function recordarClase(fecha?: string, idClase?: string): void {
  clearTimeout(espera);
  espera = setTimeout(() => history.replaceState({ ...history.state, claseAbierta: fecha && { fecha, idClase } }, ''));
}

/** Gives the class that was open on this day when the page ended. */
export function claseQueSeQuedoAbierta(dia: string): string | undefined {
  const { fecha, idClase } = history.state?.claseAbierta ?? {};
  return fecha === dia ? idClase : undefined;
}
