import { html } from 'lit-html';
import { alEnviar, conEspera, mensajeDe } from '../../runtime/controles';
import { pedirEntradaAlPortal } from '../../signin/comun/entrada-al-portal';
import { dejarSesionAjena } from '../../signin/comun/familias/sesion-ajena';
import { leerLoEscrito } from '../../signin/comun/lo-escrito';
import { mostrarMensaje } from '../../signin/comun/mensaje';
import type { RespuestaAcceso } from '../../signin/comun/respuesta';
import { avisarYaActivada } from '../../signin/comun/ya-activada';
import { formulario } from './formulario';
import { dejarDeReanudar } from './reanudar';

/** A student's sign-in, with the server's answer. */
export interface Entrada {
  respuesta: RespuestaAcceso;
  identificador: string;
  contrasena: string;
}

/** The steps that may follow the server's answer. */
export interface Continuaciones {
  activar: (entrada: Entrada) => void;
  pedirCodigo: (entrada: Entrada) => void;
  recibir: (entrada: Entrada) => Promise<void>;
}

const YA_ACTIVADA = html`<p><strong>Tu cuenta institucional ya fue activada.</strong></p>
  <p class="mt-3">
    Para iniciar sesión, debes ingresar con tu <strong>correo electrónico</strong> o tu
    <strong>número de teléfono registrado</strong> como usuario.
  </p>
  <p class="mt-3 text-sm text-ink-2">(Tu contraseña es tu CURP o la contraseña personalizada que hayas creado).</p>`;

/** Sends the sign-in and goes on as the answer says. It may ask for several things: the first below counts. */
async function entrar({ activar, pedirCodigo, recibir }: Continuaciones): Promise<void> {
  const escrito = leerLoEscrito(formulario(), 'Ingresa tu CURP, matrícula o correo', 'Ingresa tu contraseña o CURP');
  const { aceptada, datos: respuesta } = await pedirEntradaAlPortal(
    'alumno',
    escrito.identificador,
    escrito.contrasena,
  );
  const entrada = { respuesta, ...escrito };
  if (respuesta.accountAlreadyActivated) {
    mostrarMensaje(respuesta.message ?? '');
    avisarYaActivada(formulario().identificador, YA_ACTIVADA);
  } else if (respuesta.requiresProfileCompletion) activar(entrada);
  else if (respuesta.requiresOtp) pedirCodigo(entrada);
  else if (aceptada && respuesta.success) await recibir(entrada);
  else
    throw new Error(
      respuesta.message || 'Contraseña o usuario incorrecto. Recuerda que tu contraseña inicial es tu CURP.',
    );
}

export function prepararEnvio(continuaciones: Continuaciones): void {
  const intentar = () => entrar(continuaciones).catch((error) => mostrarMensaje(mensajeDe(error)));
  alEnviar('login-form', () => {
    dejarDeReanudar();
    mostrarMensaje('');
    return conEspera(formulario().entrar, 'Ingresando...', () => dejarSesionAjena('alumno', intentar));
  });
}
