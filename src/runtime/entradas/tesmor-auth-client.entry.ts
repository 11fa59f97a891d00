import { CLAVE } from '../sesion/claves';
import { clienteDeSesion } from '../sesion/cliente';
import { borrarLocal } from '../sesion/local';
import { migrarDireccionesDeEntrada } from '../sesion/migracion';

borrarLocal(CLAVE.contrasenaAnterior);
migrarDireccionesDeEntrada();
window.TesmorAuthClient = clienteDeSesion;
