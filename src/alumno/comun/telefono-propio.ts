// Each student checks in with one phone, and the school says with which. While it can't be asked, its last word counts.
import { aLoSumo } from '../../runtime/a-lo-sumo';
import { guardarPropio, leerPropio, loTieneAlguien } from './datos-propios';

type Guardia = NonNullable<typeof window.TesmorDeviceAttendanceGuard>;
type Estado = Awaited<ReturnType<Guardia['verifyDeviceStatus']>>;

const PACIENCIA_MS = 3000;

export const anotarTelefono = (autorizado: boolean): boolean => guardarPropio('telefono', autorizado ? 'si' : 'no');

/** A phone that has only ever checked in others opens nothing for who has just signed in on it. */
export function sirveSinRed(): boolean {
  const respuesta = leerPropio('telefono');
  return respuesta ? respuesta === 'si' : !loTieneAlguien('telefono');
}

/** Neither a wifi without internet nor a server in trouble has judged this phone. */
const loDijoLaEscuela = ({ error = '' }: Estado) => !error || error.startsWith('HTTP_4');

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
