import { botonPorId, campoPorId } from '../../runtime/elementos';

/** Gives the fields that people fill in on the start page. */
export const formulario = () => ({
  identificador: campoPorId('identifier'),
  clave: campoPorId('password'),
  entrar: botonPorId('login-button'),
});
