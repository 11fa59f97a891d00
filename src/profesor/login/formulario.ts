import { boton, campo } from '../../runtime/elementos';

export const formulario = () => ({
  identificador: campo('profesor-identifier'),
  clave: campo('profesor-password'),
  entrar: boton('profesor-login-button'),
});
