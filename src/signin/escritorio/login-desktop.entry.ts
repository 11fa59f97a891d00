import { campo } from '../../runtime/elementos';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { prepararClaveVisible } from '../comun/clave-visible';
import { olvidarClaveAlSalir } from '../comun/olvidar-clave';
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
