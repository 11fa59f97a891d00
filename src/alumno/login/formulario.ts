import { mostrarFallo } from '../../runtime/controles';
import { boton, campo, porId } from '../../runtime/elementos';
import { CLAVE } from '../../runtime/sesion/claves';
import { borrarLocal, leerLocal } from '../../runtime/sesion/local';
import { yaEscribe } from '../../signin/comun/ya-escribe';

const PUERTAS = {
  'mode-personal': '/index.html',
  'mode-tutor': '/index.html?mode=tutor',
  'mode-alumno': '/alumnos/login.html',
};

export const formulario = () => ({
  identificador: campo('alumno-identifier'),
  clave: campo('alumno-password'),
  entrar: boton('alumno-login-button'),
});

/** The form's one line: what went wrong, or that a new password is ready. */
export function mostrarMensaje(texto: string, tono: 'is-bad' | 'is-ok' = 'is-bad'): void {
  const linea = porId('error-message');
  linea.classList.remove('is-bad', 'is-ok');
  linea.classList.add(tono);
  mostrarFallo('error-message', texto);
}

/** Other people sign in at doors of their own; a student finds the name used last. */
export function prepararFormulario(): void {
  for (const [id, puerta] of Object.entries(PUERTAS))
    boton(id).addEventListener('click', () => {
      location.href = puerta;
    });
  const { identificador, clave } = formulario();
  const ultimo = leerLocal(CLAVE.ultimoAlumno);
  if (ultimo && !yaEscribe([identificador, clave])) {
    identificador.value = ultimo;
    clave.focus();
  }
  borrarLocal(CLAVE.contrasenaAnterior);
}
