import { recargarAlVolver } from '../../../runtime/inicio/al-volver';

/** A page that the browser keeps for the back button keeps no password. */
export function olvidarClaveAlSalir(clave: HTMLInputElement): void {
  addEventListener('pagehide', () => {
    clave.value = '';
  });
  recargarAlVolver();
}
