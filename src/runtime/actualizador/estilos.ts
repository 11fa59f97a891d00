import { traerEstilos } from '../traer-estilos';

let carga: Promise<void> | undefined;

/** Whoever opens the dialog while its style sheet is on the way waits for it too. */
export function injectStyles(): Promise<void> {
  carga ??= traerEstilos('/css/tesmor-app-updater.css', 'tesmor-updater-styles');
  return carga;
}
