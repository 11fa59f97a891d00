import { boton, campo } from '../../runtime/elementos';

/** Gives the fields that people fill in on the start page. */
export const formulario = () => ({
  identificador: campo('identifier'),
  clave: campo('password'),
  entrar: boton('login-button'),
});
