import { CLAVE } from '../sesion/claves';
import { clienteDeSesion } from '../sesion/cliente';
import { borrarLocal } from '../sesion/local';
import { migrateLegacyServerStorage } from '../sesion/migracion';

borrarLocal(CLAVE.contrasenaAnterior);
migrateLegacyServerStorage();
window.TesmorAuthClient = clienteDeSesion;
