import { cederElTexto } from '../../runtime/controles';
import { botonPorId, campoPorId, mostrar } from '../../runtime/elementos';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { nombreRegistrado, tomarRegistro } from '../../signin/comun/autollenado';
import { mostrarMensaje } from '../../signin/comun/mensaje';
import { yaEscribe } from '../../signin/comun/ya-escribe';
import { dejarDeReanudar } from './reanudar';

export const formulario = () => ({
  identificador: campoPorId('tutor-identifier'),
  clave: campoPorId('tutor-password'),
  entrar: botonPorId('tutor-login-button'),
});

/** Asks whoever has an account for its password. */
export function pedirContrasena(usuario: string, explicacion: string): void {
  const { identificador, clave } = formulario();
  identificador.value = usuario;
  clave.value = '';
  clave.focus();
  mostrarMensaje(explicacion, 'is-ok');
}

/** Fills in the number that was registered a moment ago, or the name used last. */
export function prepararFormulario(): void {
  const { identificador, clave } = formulario();
  const registro = tomarRegistro(CLAVE.autollenadoTutor);
  // The session that is open here is somebody else's.
  if (registro?.registered) dejarDeReanudar();
  const nombre = registro ? nombreRegistrado(registro) : leerLocal(CLAVE.ultimoTutor);
  if (nombre && !yaEscribe([identificador, clave])) {
    identificador.value = nombre;
    cederElTexto(identificador);
    clave.focus();
  }
  const recienRegistrado = registro?.registered || location.search.includes('registered=1');
  if (!registro || !recienRegistrado) return;
  mostrar(false, 'primer-acceso');
  const activada = '¡Cuenta activada con éxito! Tus credenciales están listas. Haz clic en "Ingresar".';
  mostrarMensaje(`${activada} Tu contraseña inicial es la CURP de tu hijo/a.`, 'is-ok');
}
