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

/** Announces the student by Bluetooth until `fin`. Gives the name that teachers' phones see. */
export function emitirBluetooth(alumno: AlumnoPresente, fin: AbortSignal): string {
  const anuncio = anuncioDe(identidadDeBaliza(alumno.nroControl, alumno.matricula, alumno.id, alumno.Id_Alumnado));
  const anunciante = anuncianteBluetooth();
  anunciante?.anunciar(anuncio).catch(avisar('El teléfono no se anuncia'));
  fin.addEventListener('abort', () => anunciante?.callar().catch(avisar('El anuncio no se detuvo')));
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

/** Has the phone answer like the student's card until `fin`, and write the same on a tag that comes near. */
export function emitirNfc(alumno: AlumnoPresente, clase: ClasePresente, fin: AbortSignal): void {
  const contacto = contactoDe(alumno, clase);
  const puente = window.TesmorBridge;
  puente?.setStudentNfcEmulation({ ...contacto }).catch(avisar('El teléfono no contesta por NFC'));
  fin.addEventListener('abort', () => puente?.clearStudentNfcEmulation().catch(avisar('La tarjeta no se retiró')));

  const DelNavegador = globalThis.NDEFReader;
  if (!DelNavegador) return;
  new DelNavegador()
    .write({ records: [{ recordType: 'text', data: JSON.stringify(contacto), lang: 'es' }] }, { signal: fin })
    .catch(avisar('No se escribió la etiqueta'));
}
