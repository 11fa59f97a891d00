import { cederElTexto } from '../../runtime/controles';
import { botonPorId, campoPorId } from '../../runtime/elementos';
import { CLAVE } from '../../runtime/sesion/claves';
import { borrarLocal, leerLocal } from '../../runtime/sesion/local';
import { yaEscribe } from '../../signin/comun/ya-escribe';

export const formulario = () => ({
  identificador: campoPorId('alumno-identifier'),
  clave: campoPorId('alumno-password'),
  entrar: botonPorId('alumno-login-button'),
});

/** Fills in the name that was used last. */
export function prepararFormulario(): void {
  const { identificador, clave } = formulario();
  const ultimo = leerLocal(CLAVE.ultimoAlumno);
  if (ultimo && !yaEscribe([identificador, clave])) {
    identificador.value = ultimo;
    cederElTexto(identificador);
    clave.focus();
  }
  borrarLocal(CLAVE.contrasenaAnterior);
}
