import { html } from 'lit-html';
import { alEnviar, conEspera, mensajeDe } from '../../runtime/controles';
import { pedirEntradaAlPortal } from '../../signin/comun/entrada-al-portal';
import { leerIdentificador } from '../../signin/comun/identificador';
import { mostrarMensaje } from '../../signin/comun/mensaje';
import type { RespuestaAcceso } from '../../signin/comun/respuesta';
import { avisarYaActivada } from '../../signin/comun/ya-activada';
import { formulario } from './formulario';
import { pasarDeTutorAAlumno } from './guardia-tutor';
import { dejarDeReanudar } from './reanudar';

/** What a student has sent, and what the server said to it. */
export interface Entrada {
  respuesta: RespuestaAcceso;
  identificador: string;
  contrasena: string;
}

/** Who takes over when the server has answered. */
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

function leerFormulario() {
  const { identificador, clave } = formulario();
  const escrito = { identificador: leerIdentificador(identificador.value), contrasena: clave.value };
  if (!escrito.identificador) throw new Error('Ingresa tu CURP, matrícula o correo');
  if (!escrito.contrasena) throw new Error('Ingresa tu contraseña o CURP');
  return escrito;
}

/** An answer may ask for several things, with any status: the first of them counts. */
async function entrar({ activar, pedirCodigo, recibir }: Continuaciones): Promise<void> {
  const escrito = leerFormulario();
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
  const executeStudentLogin = () => entrar(continuaciones).catch((error) => mostrarMensaje(mensajeDe(error)));
  alEnviar('login-form', () => {
    dejarDeReanudar();
    mostrarMensaje('');
    return conEspera(formulario().entrar, 'Ingresando...', () => pasarDeTutorAAlumno(executeStudentLogin));
  });
}
