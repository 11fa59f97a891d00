import { botonPorId, campoPorId } from '../../runtime/elementos';

export const formulario = () => ({
  identificador: campoPorId('profesor-identifier'),
  clave: campoPorId('profesor-password'),
  entrar: botonPorId('profesor-login-button'),
});
