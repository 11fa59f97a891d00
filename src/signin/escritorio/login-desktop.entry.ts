import { mostrarFallo } from '../../runtime/controles';
import { campoPorId } from '../../runtime/elementos';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { prepararSalida } from '../comun/al-salir';
import { prepararClaveVisible } from '../comun/clave/visible';
import { quitarDeLaDireccion } from '../comun/salida-previa';
import { prepararConexion } from './conexion';
import { prepararEntrada } from './entrar';
import { prepararInstitucion } from './institucion';
import { prepararContrasenaOlvidada } from './recuperacion';

iniciarSinSesion(() => {
  if (location.search.includes('reauth=true')) {
    mostrarFallo('error-message', 'Tu sesión expiró. Inicia sesión nuevamente.');
    quitarDeLaDireccion();
  }
  prepararInstitucion();
  prepararConexion();
  prepararClaveVisible();
  prepararContrasenaOlvidada();
  prepararEntrada();
  prepararSalida(campoPorId('password'));
});
