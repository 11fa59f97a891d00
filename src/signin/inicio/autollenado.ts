import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { yaEscribe } from '../comun/ya-escribe';
import { formulario } from './formulario';
import { modoActual, setMode } from './modos';

/** What a registration page leaves in this tab for the first sign-in. */
interface Registro {
  identifier?: string;
  identificador?: string;
  matricula?: string;
  telefono?: string;
  password?: string;
}

type Clave = typeof CLAVE.autollenadoAlumno | typeof CLAVE.autollenadoTutor;

function tomarRegistro(clave: Clave): Registro | undefined {
  try {
    const guardado: Registro | null = JSON.parse(sessionStorage.getItem(clave) ?? 'null');
    sessionStorage.removeItem(clave);
    return guardado ?? undefined;
  } catch (error) {
    console.warn(`[AUTH] ${clave} no se pudo leer:`, error);
    return undefined;
  }
}

function llenar({ identifier, identificador, password = '' }: Registro, propio?: string): void {
  const campos = formulario();
  campos.identificador.value = identifier ?? identificador ?? propio ?? '';
  campos.clave.value = password;
}

/** Browsers offer the last name used on this page, though it belongs to a student or a guardian. */
function quitarNombreAjeno(): void {
  const { identificador, clave } = formulario();
  const escrito = identificador.value;
  if (modoActual() !== 'personal' || !escrito) return;
  if (![CLAVE.ultimoAlumno, CLAVE.ultimoTutor].some((una) => leerLocal(una) === escrito)) return;
  identificador.value = '';
  clave.value = '';
}

/** Opens the form for whoever the address names, or for whoever has just registered. */
export function empezarPorDireccion(): void {
  const alumno = tomarRegistro(CLAVE.autollenadoAlumno);
  const tutor = tomarRegistro(CLAVE.autollenadoTutor);
  const pedido = new URLSearchParams(location.search).get('mode') ?? (alumno ? 'alumno' : tutor && 'tutor');
  const { identificador, clave } = formulario();
  const conserva = yaEscribe([identificador, clave]);
  if (pedido === 'alumno') {
    setMode('alumno', conserva);
    if (alumno) llenar(alumno, alumno.matricula);
  } else if (pedido === 'tutor') {
    setMode('tutor', conserva);
    if (tutor) llenar(tutor, tutor.telefono);
  } else {
    setMode('personal', conserva);
    quitarNombreAjeno();
    setTimeout(quitarNombreAjeno, 100);
  }
}
