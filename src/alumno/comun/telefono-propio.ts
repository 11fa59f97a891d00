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

/**
 * Tells whether the phone may check in offline. Only the school's "no" to this student counts: siblings share phones.
 */
export const sirveSinRed = (): boolean => leerPropio('telefono') !== 'no';

/** Tells whether an answer is the school's own: not that of a wifi without internet, or of a server in trouble. */
const loDijoLaEscuela = ({ error = '' }: Estado) => !error || /^HTTP_4(?!08|29)/.test(error);

async function preguntar(opciones: { soloConsulta: boolean }): Promise<Estado | undefined> {
  const guardia = window.TesmorDeviceAttendanceGuard;
  if (!guardia || !navigator.onLine) return undefined;
  const estado = await guardia.verifyDeviceStatus(opciones).catch((error) => {
    console.warn('[Asistencias] No se pudo comprobar el dispositivo:', error);
    return undefined;
  });
  return estado && loDijoLaEscuela(estado) ? estado : undefined;
}

/** The school's last answer, which may still be on its way. */
let respuesta: ReturnType<typeof preguntar> | undefined;

/** Asks the school about this phone; gives nothing without an answer. An accepted phone waits for it only a moment. */
export async function preguntarPorElTelefono(): Promise<Estado | undefined> {
  respuesta = preguntar({ soloConsulta: true });
  return leerPropio('telefono') === 'si' ? aLoSumo(PACIENCIA_MS, respuesta) : respuesta;
}

/**
 * Keeps the right to check in for this device, which has just served for that, unless another one has it. Looking is
 * not enough: many see their credential for the first time on their mother's phone, or locked in the school's computer
 * room.
 */
export async function tomarElDerecho(): Promise<void> {
  const estado = await respuesta;
  if (estado?.authorized && !estado.data?.dispositivoActivo) await preguntar({ soloConsulta: false });
}

/** Asks once after each sign-in, since there may be no signal at the school's gate. Nobody takes a computer there. */
export async function preguntarAlEntrar(): Promise<void> {
  if (!enTelefono() && !esCelular(navigator.userAgent)) return;
  await sesionLista();
  if (leerPropio('telefono_preguntado') !== estaEntrada()) await preguntarPorElTelefono();
}
