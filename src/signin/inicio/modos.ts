import { cederElTexto } from '../../runtime/controles';
import { botonPorId, escribir, mostrar } from '../../runtime/elementos';
import { enTelefono } from '../../runtime/plataforma/telefono';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { isMobileAppEnvironment } from '../comun/institucion/entorno';
import { formulario } from './formulario';
import { MODOS, marcarModo } from './marcar-modo';
import { DOCENTE, FAMILIAS, type Modo, PERSONAL } from './textos-modos';

let actual: Modo = 'personal';

export const modoActual = (): Modo => actual;

function textosDe(modo: Modo) {
  if (modo !== 'personal') return FAMILIAS[modo];
  return isMobileAppEnvironment() ? DOCENTE : PERSONAL;
}

/** Gives the name that the form remembers; none for staff and teachers, who share devices with others. */
function recordado(modo: Modo): string {
  if (modo === 'alumno') return leerLocal(CLAVE.ultimoAlumno);
  return modo === 'tutor' ? leerLocal(CLAVE.ultimoTutor) : '';
}

/** Turns the form to one kind of person. Without `conserva` it begins with the name remembered for them, if any. */
export function ponerModo(modo: Modo, conserva = false): void {
  actual = modo;
  marcarModo(modo);
  mostrar(modo !== 'tutor', 'otra-cuenta');
  mostrar(modo === 'personal' && enTelefono(), 'entrar-con-huella');
  mostrar(modo === 'tutor', 'tutor-register-link');
  mostrar(modo === 'alumno', 'alumno-register-link');

  const { etiqueta, ejemplo, ayuda, ejemploDeClave } = textosDe(modo);
  const { identificador, clave } = formulario();
  escribir('identifier-label', etiqueta);
  escribir('identifier-hint', ayuda);
  identificador.placeholder = ejemplo;
  clave.placeholder = ejemploDeClave;
  if (conserva) return;

  escribir('error-message', '');
  clave.value = '';
  identificador.value = recordado(modo);
  if (identificador.value) cederElTexto(identificador);
  (identificador.value ? clave : identificador).focus();
}

/** Writes the mode into the address, so that a reload or a bookmark opens it again. The phone app's mark stays. */
function anotarEnLaDireccion(modo: Modo): void {
  const direccion = new URL(location.href);
  if (direccion.searchParams.get('mode') === 'app') return;
  direccion.searchParams.set('mode', modo);
  history.replaceState(history.state, '', direccion);
}

export function prepararModos(): void {
  for (const modo of MODOS)
    botonPorId(`mode-${modo}`).addEventListener('click', () => {
      ponerModo(modo);
      anotarEnLaDireccion(modo);
    });
}
