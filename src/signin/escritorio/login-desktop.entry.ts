import { campo } from '../../runtime/elementos';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { prepararSalida } from '../comun/al-salir';
import { prepararClaveVisible } from '../comun/clave/visible';
import { prepararConexion } from './conexion';
import { prepararEntrada } from './entrar';
import { prepararInstitucion } from './institucion';
import { prepararContrasenaOlvidada } from './recuperacion';

documentoAnalizado().then(() => {
  prepararInstitucion();
  prepararConexion();
  prepararClaveVisible();
  prepararContrasenaOlvidada();
  prepararEntrada();
  prepararSalida(campo('password'));
});
