import { esTelefono, leerTelefono } from '../../runtime/formato/telefono';

/** By what people say who they are, as they typed it. Phones fill in "+52 55 1234 5678", which the school knows as ten digits. */
export function leerIdentificador(escrito: string): string {
  const identificador = escrito.trim();
  const telefono = leerTelefono(identificador);
  const esSuNumero = esTelefono(telefono) && identificador.replace(/\D/g, '').endsWith(telefono);
  return esSuNumero && /^[+\d\s()]+$/.test(identificador) && /\D/.test(identificador) ? telefono : identificador;
}
