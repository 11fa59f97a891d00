import { campo } from '../../runtime/elementos';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { olvidarClaveAlSalir } from '../comun/clave/olvidar';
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
  olvidarClaveAlSalir(campo('password'));
});
