import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';

/** Somebody has signed out, or must sign in again: nothing is resumed. */
export const empiezaDeNuevo = () =>
  /(logout|reauth)=true/.test(location.search) || leerLocal(CLAVE.salidaExplicita) !== '';
