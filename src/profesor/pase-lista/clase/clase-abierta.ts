// Remembers the open class for when the page is loaded anew: phones end pages that are out of sight.

let espera: ReturnType<typeof setTimeout> | undefined;

const anotar = (claseAbierta?: { fecha: string; idClase?: string }): void =>
  history.replaceState({ ...history.state, claseAbierta }, '');

/**
 * Writes into the browser's history which class is open on which day, or that none is. Phones take long for that, so it is done
 * after the press that opens a class.
 */
export function recordarClase(fecha?: string, idClase?: string): void {
  clearTimeout(espera);
  espera = setTimeout(() => anotar(fecha ? { fecha, idClase } : undefined));
}

/** Forgets the class that was open when the page ended: the one in its address is to open. */
export const olvidarClase = (): void => anotar();

/** Gives the class that was open on this day when the page ended. */
export function claseQueSeQuedoAbierta(dia: string): string | undefined {
  const { fecha, idClase } = history.state?.claseAbierta ?? {};
  return fecha === dia ? idClase : undefined;
}
