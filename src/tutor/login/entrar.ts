import { alEnviar, conEspera, mensajeDe } from '../../runtime/controles';
import { darBienvenida } from '../../signin/comun/bienvenida';
import { pedirEntradaAlPortal } from '../../signin/comun/entrada-al-portal';
import { dejarSesionAjena } from '../../signin/comun/familias/sesion-ajena';
import { leerLoEscrito } from '../../signin/comun/lo-escrito';
import { mostrarMensaje } from '../../signin/comun/mensaje';
import { ocultarPrimerAcceso, pideRegistro, registroDelTutor } from '../../signin/comun/primer-acceso-tutor';
import { avisarFamiliaYaActivada } from '../../signin/comun/ya-activada';
import { type HijoPorActivar, leerHijoPorActivar } from '../comun/datos/primer-acceso';
import { formulario } from './formulario';
import { dejarDeReanudar } from './reanudar';
import { guardarTutor, irAlPortal } from './recibir';

type Activar = (hijo: HijoPorActivar) => void;

/** Signs in, or does what the answer asks for. It may ask for several things, with any status: the first counts. */
async function entrar(activar: Activar): Promise<void> {
  const { identificador, contrasena } = leerLoEscrito(
    formulario(),
    'Ingresa tu teléfono, correo o CURP',
    'Ingresa tu contraseña o CURP de tu hijo/a',
  );
  ocultarPrimerAcceso('primer-acceso', contrasena);
  const { aceptada, estado, datos } = await pedirEntradaAlPortal('tutor', identificador, contrasena);
  if (datos.requiresTutorActivation && datos.alumno) {
    const hijo = leerHijoPorActivar({ ...datos.alumno });
    if (hijo.token) activar(hijo);
    else location.href = registroDelTutor(hijo.curp || identificador);
  } else if (datos.accountAlreadyActivated) {
    mostrarMensaje(datos.message ?? '');
    avisarFamiliaYaActivada(formulario().identificador, datos.message);
  } else if (aceptada && datos.success) {
    await guardarTutor(datos, identificador);
    await darBienvenida(datos, 'Identidad confirmada');
    irAlPortal(datos);
  } else if (pideRegistro(estado, identificador)) location.href = registroDelTutor(identificador.toUpperCase());
  else
    throw new Error(
      datos.message ||
        'Credenciales incorrectas. Ingresa tu teléfono registrado o la CURP de tu hijo/a si es tu primer acceso.',
    );
}

export function prepararEnvio(activar: Activar): void {
  const intentar = () => entrar(activar).catch((error) => mostrarMensaje(mensajeDe(error)));
  alEnviar('tutor-login-form', () => {
    dejarDeReanudar();
    mostrarMensaje('');
    return conEspera(formulario().entrar, 'Ingresando...', () => dejarSesionAjena('tutor', intentar));
  });
}
