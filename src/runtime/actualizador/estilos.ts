import { traerEstilos } from '../traer-estilos';

let carga: Promise<void> | undefined;

/** Brings the dialog's style sheet, once. Whoever opens the dialog meanwhile waits for it too. */
export function vestirVentana(): Promise<void> {
  carga ??= traerEstilos('/css/tesmor-app-updater.css', 'tesmor-updater-styles');
  return carga;
}
