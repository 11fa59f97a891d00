import { documentoAnalizado } from '../../runtime/inicio/documento';
import { updateRoleToggleByPlatform } from '../../signin/comun/boton-personal';
import { prepararClaveVisible } from '../../signin/comun/clave-visible';
import { olvidarClaveAlSalir } from '../../signin/comun/olvidar-clave';
import { prepararEnvio } from './entrar';
import { formulario, prepararFormulario } from './formulario';
import { ofrecerInstalacion } from './instalar-app';
import { prepararEscuela } from './institucion';
import { reanudarSesion } from './reanudar';
import { prepararContrasenaOlvidada } from './recuperacion';
import { prepararSegundosPasos } from './segundos-pasos';

documentoAnalizado().then(() => {
  void reanudarSesion();
  updateRoleToggleByPlatform();
  void prepararEscuela();
  ofrecerInstalacion();
  prepararFormulario();
  prepararClaveVisible();
  olvidarClaveAlSalir(formulario().clave);
  prepararEnvio(prepararSegundosPasos());
  prepararContrasenaOlvidada();
});
