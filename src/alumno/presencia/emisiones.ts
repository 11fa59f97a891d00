import { aLoSumo } from '../../runtime/a-lo-sumo';
import { anuncianteBluetooth } from '../../runtime/plataforma/telefono';
import '../../runtime/plataforma/navegador';
import {
  type AlumnoPresente,
  anuncioDe,
  type ClasePresente,
  contactoDe,
  idDeClase,
  identidadDeBaliza,
} from '../comun/baliza';
import { anunciarBaliza } from '../comun/datos/clase';

const avisar = (que: string) => (error: unknown) => console.warn(`[StudentAttendance] ${que}:`, error);

/** A phone answers in a moment. One that doesn't is taken to transmit. */
const ESPERA_DEL_TELEFONO = 3000;

/** Announces the student by Bluetooth until `fin`, and gives the name that teachers' phones see. */
export async function emitirBluetooth(alumno: AlumnoPresente, fin: AbortSignal): Promise<string> {
  const anuncio = anuncioDe(identidadDeBaliza(alumno.nroControl, alumno.matricula, alumno.id, alumno.Id_Alumnado));
  const anunciante = anuncianteBluetooth();
  if (!anunciante) throw new Error('Este teléfono no puede transmitir por Bluetooth. Escanea el código QR del aula.');
  fin.addEventListener('abort', () => anunciante.callar().catch(avisar('El anuncio no se detuvo')));
  try {
    await aLoSumo(ESPERA_DEL_TELEFONO, anunciante.anunciar(anuncio));
  } catch (cause) {
    avisar('El teléfono no se anuncia')(cause);
    throw new Error('Tu teléfono no pudo transmitir. Enciende el Bluetooth e inténtalo de nuevo.', { cause });
  }
  return anuncio.name;
}

/** Tells the teacher that somebody waits in the room. */
export function llamarAlDocente(clase: ClasePresente, baliza: string): void {
  const id = idDeClase(clase);
  if (!id || !navigator.onLine) return;
  anunciarBaliza(id, baliza).catch((error) =>
    console.debug('[StudentAttendance] El docente no recibió el aviso:', error),
  );
}

/**
 * Has the phone answer like the student's card until `fin`, and write the same on a tag that comes near. Fails with a
 * text for the student.
 */
export async function emitirNfc(alumno: AlumnoPresente, clase: ClasePresente, fin: AbortSignal): Promise<void> {
  const contacto = contactoDe(alumno, clase);
  const puente = window.TesmorBridge;
  const antena = await puente?.checkNfcCapabilities();
  if (antena?.supported === false) throw new Error('Este teléfono no tiene NFC. Escanea el código QR del aula.');
  if (antena?.enabled === false)
    throw new Error('El NFC de tu teléfono está apagado. Enciéndelo e inténtalo de nuevo.');
  if (fin.aborted) return;
  puente?.setStudentNfcEmulation({ ...contacto }).catch(avisar('El teléfono no contesta por NFC'));
  fin.addEventListener('abort', () => puente?.clearStudentNfcEmulation().catch(avisar('La tarjeta no se retiró')));

  const DelNavegador = globalThis.NDEFReader;
  if (!DelNavegador) return;
  new DelNavegador()
    .write({ records: [{ recordType: 'text', data: JSON.stringify(contacto), lang: 'es' }] }, { signal: fin })
    .catch(avisar('No se escribió la etiqueta'));
}
