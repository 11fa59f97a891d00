import { cederElTexto } from '../../runtime/controles';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { nombreRegistrado, type Registro, tomarRegistro } from '../comun/autollenado';
import { yaEscribe } from '../comun/ya-escribe';
import { formulario } from './formulario';
import { modoActual, ponerModo } from './modos';

function llenar(registro: Registro, yaEscriben: boolean): void {
  const campos = formulario();
  campos.identificador.value = nombreRegistrado(registro);
  campos.clave.value = registro.password ?? '';
  if (yaEscriben) return;
  cederElTexto(campos.identificador);
  campos.clave.focus();
}

/** Empties fields that the browser has filled in for staff with the name of a student or a guardian. */
function quitarNombreAjeno(): void {
  const { identificador, clave } = formulario();
  const escrito = identificador.value;
  if (modoActual() !== 'personal' || !escrito) return;
  if (![CLAVE.ultimoAlumno, CLAVE.ultimoTutor].some((una) => leerLocal(una) === escrito)) return;
  identificador.value = '';
  clave.value = '';
}

/** Opens the form in the mode that somebody has pressed already, that the address names, or of a new registration. */
export function empezarPorDireccion(): void {
  const alumno = tomarRegistro(CLAVE.autollenadoAlumno);
  const tutor = tomarRegistro(CLAVE.autollenadoTutor);
  const nombrado = window._tesmorModo ?? new URLSearchParams(location.search).get('mode');
  const pedido = nombrado ?? (alumno ? 'alumno' : tutor && 'tutor');
  const { identificador, clave } = formulario();
  const conserva = yaEscribe([identificador, clave]);
  if (pedido === 'alumno') {
    ponerModo('alumno', conserva);
    if (alumno) llenar(alumno, conserva);
  } else if (pedido === 'tutor') {
    ponerModo('tutor', conserva);
    if (tutor) llenar(tutor, conserva);
  } else {
    ponerModo('personal', conserva);
    quitarNombreAjeno();
    setTimeout(quitarNombreAjeno, 100);
  }
}
