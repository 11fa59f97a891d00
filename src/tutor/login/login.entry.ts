import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { despedirAlAnterior } from '../../runtime/push/dueno-del-telefono';
import { prepararSalida } from '../../signin/comun/al-salir';
import { atenderBotonAtras } from '../../signin/comun/boton-atras';
import { updateRoleToggleByPlatform } from '../../signin/comun/boton-personal';
import { prepararClaveVisible } from '../../signin/comun/clave/visible';
import { prepararEscuelaDelPortal } from '../../signin/comun/institucion/escuela-del-portal';
import { prepararPuertas } from '../../signin/comun/puertas';
import { prepararContrasenaOlvidada } from '../../signin/comun/recuperacion/en-el-portal';
import { prepararActivacion } from './activacion';
import { prepararEnvio } from './entrar';
import { formulario, prepararFormulario } from './formulario';
import { reanudarSesion } from './reanudar';
import { RECUPERACION } from './textos-recuperacion';

iniciarSinSesion(() => {
  void reanudarSesion();
  despedirAlAnterior();
  atenderBotonAtras();
  updateRoleToggleByPlatform();
  void prepararEscuelaDelPortal('tutor-institution-logo');
  prepararPuertas();
  prepararFormulario();
  prepararClaveVisible();
  prepararSalida(formulario().clave);
  prepararEnvio(prepararActivacion());
  prepararContrasenaOlvidada(RECUPERACION, 'tutor', formulario());
});
