// Each student checks in with one phone, and the school says with which. While it can't be asked, its last word counts.
import { aLoSumo } from '../../runtime/a-lo-sumo';
import { esCelular } from '../../runtime/plataforma/celular';
import { enTelefono } from '../../runtime/plataforma/telefono';
import { CLAVE } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { leerLocal } from '../../runtime/sesion/local';
import { guardarPropio, leerPropio } from './datos-propios';

type Guardia = NonNullable<typeof window.TesmorDeviceAttendanceGuard>;
type Estado = Awaited<ReturnType<Guardia['verifyDeviceStatus']>>;

const PACIENCIA_MS = 3000;

/** Gives a mark that changes with every sign-in on this device. */
const estaEntrada = () => leerLocal(CLAVE.cambioDePersona);

export function anotarTelefono(autorizado: boolean): void {
  guardarPropio('telefono', autorizado ? 'si' : 'no');
  guardarPropio('telefono_preguntado', estaEntrada());
}

/** Tells whether the phone may check in offline. Only the school's "no" to this student counts: siblings share phones. */
export const sirveSinRed = (): boolean => leerPropio('telefono') !== 'no';

/** Tells whether an answer is the school's own: not that of a wifi without internet, or of a server in trouble. */
const loDijoLaEscuela = ({ error = '' }: Estado) => !error || /^HTTP_4(?!08|29)/.test(error);

/** Asks the school about this phone; gives nothing without an answer. An accepted phone waits for it only a moment. */
export async function preguntarPorElTelefono(opciones?: { soloConsulta: boolean }): Promise<Estado | undefined> {
  const guardia = window.TesmorDeviceAttendanceGuard;
  if (!guardia || !navigator.onLine) return undefined;
  const respuesta = guardia.verifyDeviceStatus(opciones).catch((error) => {
    console.warn('[Asistencias] No se pudo comprobar el dispositivo:', error);
    return undefined;
  });
  const estado = await (leerPropio('telefono') === 'si' ? aLoSumo(PACIENCIA_MS, respuesta) : respuesta);
  return estado && loDijoLaEscuela(estado) ? estado : undefined;
}

/**
 * Asks once after each sign-in, since there may be no signal at the school's gate. That leaves the right to check in where it
 * is: many sign in first on their mother's phone, or on a tablet of the school. Nobody takes a computer to the gate.
 */
export async function preguntarAlEntrar(): Promise<void> {
  if (!enTelefono() && !esCelular(navigator.userAgent)) return;
  await sesionLista();
  if (leerPropio('telefono_preguntado') !== estaEntrada()) await preguntarPorElTelefono({ soloConsulta: true });
}
