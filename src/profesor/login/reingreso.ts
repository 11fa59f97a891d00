import { mensajeDe } from '../../runtime/controles';
import { botonPorId, escribir, mostrar } from '../../runtime/elementos';
import { almacen } from '../../runtime/sesion/almacen';
import { CLAVE } from '../../runtime/sesion/claves';
import { entrarConLlave, type PaginaConLlave } from '../../signin/comun/llaves/entrar';
import { mostrarMensaje } from '../../signin/comun/mensaje';
import { pedir } from '../../signin/comun/pedir';
import type { RespuestaAcceso } from '../../signin/comun/respuesta';
import { formulario } from './formulario';
import { guardarDocente, irAlPortal } from './guardar';
import { type Reingreso, reingresarConTelefono } from './reingreso-telefono';

const PARA_LEER_MS = 300;

const LLAVE: PaginaConLlave = {
  sinKit: 'WebAuthn no está inicializado en este navegador.',
  sinOpciones: 'No hay llave biométrica registrada en este navegador.',
  rechazada: 'Fallo en la validación biométrica.',
  seRecuerda: false,
};

const enTelefono = () => window.TesmorBiometrics?.isNative() ?? false;

const decir = (leyenda: string) => escribir('btn-biometric-text', leyenda);

const invitar = () => decir(enTelefono() ? 'Ingresar con Face ID o huella' : 'Ingresar con llave biométrica');

async function confirmar(identifier: string, entrada?: RespuestaAcceso): Promise<Reingreso> {
  if (enTelefono()) return reingresarConTelefono(identifier, () => decir('Validando credenciales...'), entrada);
  const dueno = { identifier, loginType: 'profesor', preAuthToken: entrada?.preAuthToken };
  return { respuesta: { ...entrada, ...(await entrarConLlave(pedir, dueno, LLAVE)) } };
}

/** Gives an error's text. The browser's own words for a cancelled check are English. */
const explicar = (error: unknown) =>
  error instanceof Error && error.name === 'NotAllowedError'
    ? 'Autenticación cancelada.'
    : mensajeDe(error, 'No fue posible iniciar sesión con biometría.');

/**
 * Signs a teacher in with face, finger or PIN. Tells whether it worked; if not, the form says why. `entrada` is the
 * answer to the password, when the server asks for a key besides.
 */
export async function entrarConBiometria(recordado = '', entrada?: RespuestaAcceso): Promise<boolean> {
  const { identificador } = formulario();
  const llave = botonPorId('btn-profesor-biometric');
  mostrarMensaje('');
  const quien = identificador.value.trim() || recordado;
  if (!quien) {
    mostrarMensaje('Ingresa tu correo o usuario antes de utilizar la llave biométrica.');
    identificador.focus();
    return false;
  }
  llave.disabled = true;
  decir('Verificando biometría...');
  try {
    const { respuesta, sinConexion } = await confirmar(quien, entrada);
    await guardarDocente(respuesta, quien);
    decir(sinConexion ? 'Acceso concedido (modo sin conexión)' : 'Acceso concedido');
    setTimeout(() => irAlPortal(respuesta), PARA_LEER_MS);
    return true;
  } catch (error) {
    console.warn('[Profesor Auth] Reingreso:', error);
    mostrarMensaje(explicar(error));
    llave.disabled = false;
    invitar();
    return false;
  }
}

/** Offers the biometric sign-in on phones that can check their owner, and in browsers where a teacher was before. */
export async function ofrecerReingreso(alEmpezar: () => void, recordado: string): Promise<void> {
  const puede = await window.TesmorBiometrics?.checkAvailability();
  const yaEntro = (await almacen.get(CLAVE.reingresoProfesor)) === 'true';
  if (!puede?.isAvailable || !(puede.isNative || yaEntro)) return;
  invitar();
  mostrar(true, 'profesor-biometric-section');
  botonPorId('btn-profesor-biometric').addEventListener('click', () => {
    alEmpezar();
    void entrarConBiometria(recordado);
  });
}
