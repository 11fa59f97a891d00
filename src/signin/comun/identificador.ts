import { comoCurp } from '../../runtime/formato/curp';
import { leerTelefono } from '../../runtime/formato/telefono';

/** A telephone with blanks, or with marks behind an area code. Other hyphens may belong to a student's own number. */
const COMO_TELEFONO = /^(?:[+\d\s()]+|(?:\+?52[\s.-]*1?[\s.-]*)?\(?(?:33|55|56|81|\d{3})\)?(?:[\s.-]*\d)+)$/;

/** Reads the name, number or address of a sign-in. The school knows "+52 55 1234 5678" as ten digits. */
export function leerIdentificador(escrito: string): string {
  const identificador = escrito.replace(/\p{Cf}/gu, '').trim(); // chats copy invisible marks along
  const telefono = leerTelefono(identificador);
  const esSuNumero = telefono.length === 10 && identificador.replace(/\D/g, '').endsWith(telefono);
  return esSuNumero && COMO_TELEFONO.test(identificador) && /\D/.test(identificador)
    ? telefono
    : comoCurp(identificador);
}
