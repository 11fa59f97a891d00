import { comoCurp } from '../../runtime/formato/curp';
import { leerIdentificador } from './identificador';

interface Formulario {
  identificador: HTMLInputElement;
  clave: HTMLInputElement;
}

/** Puts the cursor where something is missing: who sends the name alone goes on with the password. */
function reclamar(campo: HTMLInputElement, motivo: string): never {
  campo.focus();
  throw new Error(motivo);
}

/** Reads a sign-in form. Fails with what is missing in it. */
export function leerLoEscrito({ identificador, clave }: Formulario, sinNombre: string, sinClave: string) {
  const escrito = { identificador: leerIdentificador(identificador.value), contrasena: comoCurp(clave.value) };
  if (!escrito.identificador) reclamar(identificador, sinNombre);
  if (!escrito.contrasena) reclamar(clave, sinClave);
  return escrito;
}
