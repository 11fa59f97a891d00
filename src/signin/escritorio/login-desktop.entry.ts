import { campo } from '../../runtime/elementos';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { prepararSalida } from '../comun/al-salir';
import { prepararClaveVisible } from '../comun/clave/visible';
import { prepararConexion } from './conexion';
import { prepararEntrada } from './entrar';
import { prepararInstitucion } from './institucion';
import { prepararContrasenaOlvidada } from './recuperacion';

iniciarSinSesion(() => {
  prepararInstitucion();
  prepararConexion();
  prepararClaveVisible();
  prepararContrasenaOlvidada();
  prepararEntrada();
  prepararSalida(campo('password'));
});
