import { leerAlEscribir } from '../../runtime/controles';
import { campo, mostrar } from '../../runtime/elementos';
import { esTelefono, leerTelefono } from '../../runtime/formato/telefono';

/** Takes charge of a phone field. Gives what fills it with the school's number; a notice tells so until that is changed. */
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
