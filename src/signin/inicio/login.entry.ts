import { documentoAnalizado } from '../../runtime/inicio/documento';
import { prepararClaveVisible } from '../comun/clave-visible';
import { empezarPorDireccion } from './autollenado';
import { updateRoleToggleByPlatform } from './boton-personal';
import { prepararEnvio } from './enviar';
import { olvidarClaveAlSalir } from './formulario';
import { prepararInstitucion } from './institucion';
import { modoActual, prepararModos } from './modos';
import { entrarSinRed } from './reanudar';
import { recibir } from './recibir';
import { prepararContrasenaOlvidada } from './recuperacion';
import { prepararSegundosPasos } from './segundos-pasos';
import { checkExistingSession, terminarRevision } from './sesion-existente';

documentoAnalizado().then(() => {
  const pasos = prepararSegundosPasos();
  void checkExistingSession(pasos.reanudarConLlave);
  entrarSinRed();
  void prepararInstitucion();
  updateRoleToggleByPlatform();
  prepararModos();
  prepararEnvio(terminarRevision, {
    pedirCodigo: pasos.confirmarConCodigo,
    activarAlumno: pasos.activarAlumno,
    recibir: (entrada) => recibir(entrada, pasos),
  });
  prepararClaveVisible();
  prepararContrasenaOlvidada(modoActual);
  olvidarClaveAlSalir();
  empezarPorDireccion();
});
