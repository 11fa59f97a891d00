import { leerAlEscribir } from '../../runtime/controles';
import { campo, mostrar } from '../../runtime/elementos';
import { esTelefono, leerTelefono } from '../../runtime/formato/telefono';

/** Prepares a phone field. Gives the function that fills it with the school's number, and says whose number it is. */
export function prepararTelefono(id: string, aviso: string): (sugerido: string) => void {
  const lugar = campo(id);
  leerAlEscribir(lugar, leerTelefono);
  lugar.addEventListener('input', () => {
    if (!esTelefono(lugar.value)) mostrar(false, aviso);
  });
  return (sugerido) => {
    const sirve = esTelefono(sugerido);
    lugar.value = sirve ? sugerido : '';
    mostrar(sirve, aviso);
  };
}
