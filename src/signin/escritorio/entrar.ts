import { alEnviar, conEspera, mensajeDe, mostrarFallo } from '../../runtime/controles';
import { botonPorId, campoPorId } from '../../runtime/elementos';
import { leerLoEscrito } from '../comun/lo-escrito';
import { pedirEn } from './pedir';
import { servidorDelPlantel } from './plantel';
import { pedirEntrada } from './primera-respuesta';
import { prepararSegundosPasos } from './segundos-pasos';
import { exigirPersonal, guardarLaSesion, irASuPagina, SOLO_PERSONAL } from './sesion';

/** Lets staff and teachers sign in. All later steps go to the server that took the password. */
export function prepararEntrada(): void {
  let base = '';
  const pasos = prepararSegundosPasos(pedirEn(() => base));

  async function entrar() {
    const { identificador, contrasena } = leerLoEscrito(
      { identificador: campoPorId('identifier'), clave: campoPorId('password') },
      'Por favor ingresa tu usuario o correo institucional.',
      'La contraseña es requerida.',
    );
    base = servidorDelPlantel();
    const respuesta = await pedirEntrada(base, { identifier: identificador, password: contrasena });
    exigirPersonal(
      respuesta,
      `${SOLO_PERSONAL} Los alumnos y tutores deben acceder desde el portal web o la app móvil.`,
    );
    const entrada = { identificador, respuesta };
    if (respuesta.requiresOtp === true) return pasos.confirmarConCodigo(entrada);
    if (respuesta.hasWebAuthn === true || respuesta.requiresWebAuthn === true) return pasos.confirmarConLlave(entrada);
    await guardarLaSesion(entrada);
    if (respuesta.hasWebAuthn === false) void pasos.ofrecerLlave(entrada);
    else irASuPagina(entrada);
  }

  alEnviar('login-form', () => {
    mostrarFallo('error-message', '');
    void conEspera(botonPorId('login-button'), 'Iniciando sesión...', () =>
      entrar().catch((error) => mostrarFallo('error-message', mensajeDe(error, 'Error al iniciar sesión.'))),
    );
  });
}
