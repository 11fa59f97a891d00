import { comoCurp } from '../../runtime/formato/curp';
import { leerIdentificador } from './identificador';

interface Formulario {
  identificador: HTMLInputElement;
  clave: HTMLInputElement;
}

/** Reads a sign-in form. Fails with what is missing in it. */
export function leerLoEscrito({ identificador, clave }: Formulario, sinNombre: string, sinClave: string) {
  const escrito = { identificador: leerIdentificador(identificador.value), contrasena: comoCurp(clave.value) };
  if (!escrito.identificador) throw new Error(sinNombre);
  if (!escrito.contrasena) throw new Error(sinClave);
  return escrito;
}
