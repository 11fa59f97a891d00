import { cederElPaso, documentoAnalizado } from '../../runtime/inicio/documento';
import { recogerLoEscrito } from '../../runtime/inicio/escrito-temprano';
import { atenderPulsacionTemprana } from '../../runtime/inicio/pulsacion-temprana';
import { despedirAlAnterior } from '../../runtime/push/dueno-del-telefono';
import { prepararSalida } from '../comun/al-salir';
import { atenderBotonAtras } from '../comun/boton-atras';
import { updateRoleToggleByPlatform } from '../comun/boton-personal';
import { prepararClaveVisible } from '../comun/clave/visible';
import { mostrarMensaje } from '../comun/mensaje';
import { empezarPorDireccion } from './autollenado';
import { prepararEnvio } from './enviar';
import { formulario } from './formulario';
import { prepararEscuela } from './institucion';
import { prepararModos } from './modos';
import { entrarSinRed } from './reanudar';
import { recibir } from './recibir';
import { prepararContrasenaOlvidada } from './recuperacion';
import { prepararSegundosPasos } from './segundos-pasos';
import { revisarSesionAbierta, terminarRevision } from './sesion-existente';

/** Buttons that open a dialog; these are made to work last. */
const DE_DIALOGOS = '#forgot-password-link, #btn-change-tenant';

documentoAnalizado().then(async () => {
  const terminoLaSesion = location.search.includes('reauth=true');
  const pasos = prepararSegundosPasos();
  void revisarSesionAbierta(pasos.reanudarConLlave);
  entrarSinRed();
  updateRoleToggleByPlatform();
  await cederElPaso();
  despedirAlAnterior();
  atenderBotonAtras();
  prepararModos();
  prepararEnvio(terminarRevision, {
    pedirCodigo: pasos.confirmarConCodigo,
    activarAlumno: pasos.activarAlumno,
    recibir: (entrada) => recibir(entrada, pasos),
  });
  prepararClaveVisible();
  prepararSalida(formulario().clave);
  const devolverLoEscrito = recogerLoEscrito();
  empezarPorDireccion();
  if (terminoLaSesion) mostrarMensaje('Tu sesión expiró. Inicia sesión nuevamente.');
  devolverLoEscrito();
  atenderPulsacionTemprana(`:not(${DE_DIALOGOS})`); // before the next pause: the form hears later presses itself
  await cederElPaso();
  // These two come last: each may open a dialog, which keeps the focus.
  void prepararEscuela();
  prepararContrasenaOlvidada();
  atenderPulsacionTemprana(DE_DIALOGOS);
});
