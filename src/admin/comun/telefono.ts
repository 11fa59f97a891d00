import { campoPorId } from '../../runtime/elementos';
import { esTelefonoEntero, leerTelefono } from '../../runtime/formato/telefono';
import { leerAlEscribir } from '../../runtime/formulario/leer-al-escribir';

/** Prepares a telephone's field, in a form that is refused with the field's `title` while the number isn't whole. */
export function prepararTelefono(id: string): HTMLInputElement {
  const lugar = campoPorId(id);
  leerAlEscribir(lugar, leerTelefono);
  const revisar = () => {
    const vale = !lugar.value || esTelefonoEntero(leerTelefono(lugar.value));
    lugar.setCustomValidity(vale ? '' : lugar.title);
  };
  lugar.form?.addEventListener('submit', revisar, true);
  return lugar;
}
