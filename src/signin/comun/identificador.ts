import { comoCurp } from '../../runtime/formato/curp';
import { esTelefono, leerTelefono } from '../../runtime/formato/telefono';

/** With blanks, or with the marks that people put behind an area code. A student's own number may have hyphens too. */
const COMO_TELEFONO = /^(?:[+\d\s()]+|(?:\+?52[\s.-]*1?[\s.-]*)?\(?(?:33|55|56|81|\d{3})\)?(?:[\s.-]*\d)+)$/;

/** By what people say who they are, as they typed it. Phones fill in "+52 55 1234 5678", which the school knows as ten digits. */
export function leerIdentificador(escrito: string): string {
  const identificador = escrito.trim();
  const telefono = leerTelefono(identificador);
  const esSuNumero = esTelefono(telefono) && identificador.replace(/\D/g, '').endsWith(telefono);
  return esSuNumero && COMO_TELEFONO.test(identificador) && /\D/.test(identificador)
    ? telefono
    : comoCurp(identificador);
}
