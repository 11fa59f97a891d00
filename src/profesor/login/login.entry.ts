import { botonPorId } from '../../runtime/elementos';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { despedirAlAnterior } from '../../runtime/push/dueno-del-telefono';
import { almacen } from '../../runtime/sesion/almacen';
import { CLAVE } from '../../runtime/sesion/claves';
import { prepararSalida } from '../../signin/comun/al-salir';
import { atenderBotonAtras } from '../../signin/comun/boton-atras';
import { updateRoleToggleByPlatform } from '../../signin/comun/boton-personal';
import { prepararClaveVisible } from '../../signin/comun/clave/visible';
import { isMobileAppEnvironment } from '../../signin/comun/institucion/entorno';
import { prepararEscuelaDelPortal } from '../../signin/comun/institucion/escuela-del-portal';
import { prepararPuertas } from '../../signin/comun/puertas';
import { prepararContrasenaOlvidada } from '../../signin/comun/recuperacion/en-el-portal';
import { prepararEnvio } from './entrar';
import { formulario } from './formulario';
import { dejarDeReanudar, reanudarSesion } from './reanudar';
import { ofrecerReingreso } from './reingreso';
import { RECUPERACION } from './textos-recuperacion';

/** Fills in the name that signed in last on this device. */
async function ponerNombreRecordado(): Promise<string> {
  const recordado = (await almacen.get(CLAVE.ultimoProfesor)) || (await almacen.get(CLAVE.identificadorProfesor)) || '';
  const { identificador, clave } = formulario();
  if (recordado && !identificador.value) {
    identificador.value = recordado;
    clave.focus();
  }
  return recordado;
}

iniciarSinSesion(() => {
  void reanudarSesion();
  despedirAlAnterior();
  atenderBotonAtras();
  updateRoleToggleByPlatform();
  // In the phone app the role switch's first button is for teachers, who are on their page already.
  botonPorId('mode-personal').setAttribute('aria-pressed', String(isMobileAppEnvironment()));
  void prepararEscuelaDelPortal('profesor-institution-logo');
  prepararPuertas();
  prepararClaveVisible();
  prepararSalida(formulario().clave);
  prepararEnvio(dejarDeReanudar);
  void ponerNombreRecordado().then((recordado) => ofrecerReingreso(dejarDeReanudar, recordado));
  prepararContrasenaOlvidada(RECUPERACION, 'personal', formulario());
});
