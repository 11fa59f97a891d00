import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';

/** Tells whether somebody has signed out, or must sign in again: then no session is resumed. */
export const empiezaDeNuevo = () =>
  /(logout|reauth)=true/.test(location.search) || leerLocal(CLAVE.salidaExplicita) !== '';
