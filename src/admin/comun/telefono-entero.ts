import { campoPorId } from '../../runtime/elementos';
import { esDeNadie, esTelefonoEntero, leerTelefono } from '../../runtime/formato/telefono';
import { leerAlEscribir } from '../../runtime/formulario/leer-al-escribir';

/**
 * Prepares a telephone's field. Its form is refused for the reason in `title` where somebody writes a number that isn't
 * whole; one that the school has already holds up no other correction.
 */
export function exigirTelefonoEntero(id: string): HTMLInputElement {
  const lugar = campoPorId(id);
  leerAlEscribir(lugar, leerTelefono);
  lugar.addEventListener('input', () => {
    const telefono = leerTelefono(lugar.value);
    const vale = !lugar.value || esTelefonoEntero(telefono) || esDeNadie(telefono);
    lugar.setCustomValidity(vale ? '' : lugar.title);
  });
  lugar.form?.addEventListener('reset', () => lugar.setCustomValidity(''));
  return lugar;
}
