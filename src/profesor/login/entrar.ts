import { alEnviar, conEspera, mensajeDe } from '../../runtime/controles';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { pedirEntradaAlPortal } from '../../signin/comun/entrada-al-portal';
import { leerLoEscrito } from '../../signin/comun/lo-escrito';
import { mostrarMensaje } from '../../signin/comun/mensaje';
import type { RespuestaAcceso } from '../../signin/comun/respuesta';
import { prepararCodigos } from './codigo';
import { formulario } from './formulario';
import { guardarDocente, irAlPortal, registrarTelefono } from './guardar';
import { entrarConBiometria } from './reingreso';
import { hayDocente } from './sesion-guardada';

const rechazo = ({ message }: RespuestaAcceso) =>
  new Error(message || 'Credenciales inválidas. Verifica tu correo y contraseña o CURP.');

/** Signs a teacher in: with the password, then a code and a biometric key if the server asks for them. */
async function entrar(codigos: ReturnType<typeof prepararCodigos>): Promise<void> {
  const { identificador, contrasena } = leerLoEscrito(
    formulario(),
    'Ingresa tu correo oficial o usuario',
    'La contraseña es requerida',
  );
  const { estado, datos } = await pedirEntradaAlPortal('profesor', identificador, contrasena);
  if (estado >= 300) throw rechazo(datos);
  let respuesta: RespuestaAcceso | undefined = datos;
  if (respuesta.requiresOtp) respuesta = await codigos.deEquipoNuevo(respuesta, identificador);
  if (respuesta?.requiresWebAuthn) {
    if (await entrarConBiometria(identificador, respuesta)) return;
    respuesta = await codigos.enLugarDeLlave(respuesta, identificador);
  }
  if (!respuesta) return;
  if (!respuesta.success) throw rechazo(respuesta);
  await guardarDocente(respuesta, identificador);
  await registrarTelefono(respuesta, identificador);
  irAlPortal(respuesta);
}

/**
 * Says why somebody is not in. Who comes from their classes, whose session has ended, can go on there without a server.
 */
function explicar(error: unknown): void {
  const puedeVolver = error instanceof SinRespuesta && hayDocente();
  mostrarMensaje(
    `${mensajeDe(error)} ${puedeVolver ? 'Mientras, vuelve atrás y pasa lista sin conexión.' : ''}`.trim(),
  );
}

export function prepararEnvio(alEmpezar: () => void): void {
  const codigos = prepararCodigos();
  alEnviar('profesor-login-form', () => {
    alEmpezar();
    mostrarMensaje('');
    return conEspera(formulario().entrar, 'Accediendo...', () => entrar(codigos).catch(explicar));
  });
}
