// Each student checks in with one phone, and the school says with which. While it can't be asked, its last word counts.
import { aLoSumo } from '../../runtime/a-lo-sumo';
import { CLAVE } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { leerLocal } from '../../runtime/sesion/local';
import { guardarPropio, leerPropio } from './datos-propios';

type Guardia = NonNullable<typeof window.TesmorDeviceAttendanceGuard>;
type Estado = Awaited<ReturnType<Guardia['verifyDeviceStatus']>>;

const PACIENCIA_MS = 3000;

/** Changes with every sign-in on this device. */
const estaEntrada = () => leerLocal(CLAVE.cambioDePersona);

export function anotarTelefono(autorizado: boolean): void {
  guardarPropio('telefono', autorizado ? 'si' : 'no');
  guardarPropio('telefono_preguntado', estaEntrada());
}

/** Only the school's own "no" to this student refuses: sisters and brothers share phones. */
export const sirveSinRed = (): boolean => leerPropio('telefono') !== 'no';

/** A wifi without internet, a server in trouble and one that asks for patience have not judged this phone. */
const loDijoLaEscuela = ({ error = '' }: Estado) => !error || /^HTTP_4(?!08|29)/.test(error);

/** What the school says of this phone now; nothing when it says nothing. A phone that it has let in waits a moment only. */
export async function preguntarPorElTelefono(): Promise<Estado | undefined> {
  const guardia = window.TesmorDeviceAttendanceGuard;
  if (!guardia || !navigator.onLine) return undefined;
  const respuesta = guardia.verifyDeviceStatus().catch((error) => {
    console.warn('[Asistencias] No se pudo comprobar el dispositivo:', error);
    return undefined;
  });
  const estado = await (leerPropio('telefono') === 'si' ? aLoSumo(PACIENCIA_MS, respuesta) : respuesta);
  return estado && loDijoLaEscuela(estado) ? estado : undefined;
}

/** Who has just signed in may have no signal at the school's gate: the school's word is fetched while it can be. */
export async function preguntarAlEntrar(): Promise<void> {
  await sesionLista();
  if (leerPropio('telefono_preguntado') !== estaEntrada()) await preguntarPorElTelefono();
}
