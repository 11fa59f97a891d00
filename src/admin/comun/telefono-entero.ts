import { campoPorId } from '../../runtime/elementos';
import { esTelefonoEntero, leerTelefono } from '../../runtime/formato/telefono';
import { leerAlEscribir } from '../../runtime/formulario/leer-al-escribir';

/** Prepares a telephone's field. While the number isn't whole its form is refused, for the reason in `title`. */
export function exigirTelefonoEntero(id: string): HTMLInputElement {
  const lugar = campoPorId(id);
  leerAlEscribir(lugar, leerTelefono);
  const revisar = () => {
    const vale = !lugar.value || esTelefonoEntero(leerTelefono(lugar.value));
    lugar.setCustomValidity(vale ? '' : lugar.title);
  };
  lugar.form?.addEventListener('submit', revisar, true);
  return lugar;
}
