import { html } from 'lit-html';
import { alEnviar, conEspera, mensajeDe, mostrarFallo } from '../../runtime/controles';
import { campoPorId, porId } from '../../runtime/elementos';
import { pedirEntrada } from '../comun/datos/entrada';
import { esteEquipo } from '../comun/este-equipo';
import { isMobileAppEnvironment } from '../comun/institucion/entorno';
import { leerLoEscrito } from '../comun/lo-escrito';
import { ocultarPrimerAcceso, registroDelTutor } from '../comun/primer-acceso-tutor';
import type { RespuestaAcceso } from '../comun/respuesta';
import { avisarFamiliaYaActivada, avisarYaActivada } from '../comun/ya-activada';
import { formulario } from './formulario';
import { modoActual } from './modos';
import { siguientePaso } from './siguiente-paso';
import type { Modo } from './textos-modos';

/** One submission of the form, with the server's answer. */
export interface Entrada {
  respuesta: RespuestaAcceso;
  /** The name, number or address that the person has typed. */
  identificador: string;
  contrasena: string;
  /** `loginType` of the request. */
  tipoEnviado: string;
  /** The form's mode at that moment. */
  modo: Modo;
}

/** The steps that may follow the server's answer. */
export interface Continuaciones {
  pedirCodigo: (entrada: Entrada) => void;
  activarAlumno: (entrada: Entrada) => void;
  recibir: (entrada: Entrada) => Promise<void>;
}

/** Gives the `loginType` of a mode: in the phone app the staff's is the teachers'. */
const tipoDe = (modo: Modo) => (modo === 'personal' && isMobileAppEnvironment() ? 'profesor' : modo);

function pedirTerminos(): void {
  const casilla = campoPorId('inline-terms-checkbox');
  porId('inline-terms-container').classList.remove('hidden');
  if (casilla.checked) return;
  mostrarFallo('error-message', 'Debes aceptar los términos de privacidad para continuar.');
  casilla.focus();
}

const YA_ACTIVADA = html`<p><strong>Tu cuenta institucional ya fue activada.</strong></p>
  <p class="mt-3">
    Para iniciar sesión, debes ingresar con tu <strong>correo electrónico</strong> o tu
    <strong>número de teléfono celular</strong> registrado como usuario.
  </p>
  <p class="mt-3 text-sm text-ink-2">(Tu contraseña es tu CURP o la contraseña personalizada que hayas creado.)</p>`;

async function entrar({ pedirCodigo, activarAlumno, recibir }: Continuaciones): Promise<void> {
  const { identificador, contrasena } = leerLoEscrito(
    formulario(),
    'Ingresa tu usuario o correo/teléfono',
    'La contraseña es requerida',
  );
  ocultarPrimerAcceso('tutor-register-link', contrasena);
  const modo = modoActual();
  const tipoEnviado = tipoDe(modo);
  const cuerpo = {
    identifier: identificador,
    password: contrasena,
    ...esteEquipo(),
    terminosAceptados: campoPorId('inline-terms-checkbox').checked,
    loginType: tipoEnviado,
  };
  const contestacion = await pedirEntrada(
    { portal: tipoEnviado, cuerpo },
    { cuerpo, estados: [404, 502, 503], sinRespuesta: true },
  );
  const { datos: respuesta } = contestacion;
  const entrada = { respuesta, identificador, contrasena, tipoEnviado, modo };
  const paso = siguientePaso(contestacion, entrada);
  if (typeof paso === 'object') location.href = registroDelTutor(paso.registrarTutorDe);
  else if (paso === 'terminos') pedirTerminos();
  else if (paso === 'codigo') pedirCodigo(entrada);
  else if (paso === 'ya-activada') {
    mostrarFallo('error-message', respuesta.message ?? '');
    if (modo === 'tutor') avisarFamiliaYaActivada(formulario().identificador, respuesta.message);
    else avisarYaActivada(formulario().identificador, YA_ACTIVADA);
  } else if (paso === 'activar-alumno') activarAlumno(entrada);
  else if (paso === 'dentro') await recibir(entrada);
  else throw new Error(respuesta.message || sinMotivo(modo));
}

const sinMotivo = (modo: Modo) =>
  modo === 'tutor'
    ? 'Credenciales incorrectas. Ingresa tu número de teléfono registrado o la CURP de tu hijo/a si es tu primer acceso.'
    : 'Error al iniciar sesión';

export function prepararEnvio(alEmpezar: () => void, continuaciones: Continuaciones): void {
  alEnviar('login-form', () =>
    conEspera(formulario().entrar, 'Ingresando...', async () => {
      alEmpezar();
      mostrarFallo('error-message', '');
      try {
        await entrar(continuaciones);
      } catch (error) {
        mostrarFallo('error-message', mensajeDe(error, 'Error al iniciar sesión'));
      }
    }),
  );
}
