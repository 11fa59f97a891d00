import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { anuncianteBluetooth } from '../../runtime/plataforma/telefono';
import { nombreDePersona } from '../../runtime/sesion/persona';
import { anuncioDe, identidadDeBaliza } from '../comun/baliza';
import { alumnoDe, controlDelAlumno, idDelAlumno, institucionDeLaPagina, type Perfil } from '../comun/perfil-guardado';

const avisar = (que: string) => (error: unknown) => console.warn(`[Credencial] ${que}:`, error);

/** The phone answers readers that touch it as the student's card. */
export function emitirPorContacto(datos: Perfil): void {
  const alumno = alumnoDe(datos);
  window.TesmorBridge?.setStudentNfcEmulation({
    alumnoId: idDelAlumno(alumno),
    matricula: controlDelAlumno(alumno),
    nombre: nombreDePersona(alumno),
    tenantId: institucionDeLaPagina(),
    biometricVerified: true,
  }).catch(avisar('El teléfono no contesta por NFC'));
}

/** Teachers' phones in the room hear the student's. */
function emitirPorBluetooth(datos: Perfil) {
  const alumno = alumnoDe(datos);
  const identidad = identidadDeBaliza(controlDelAlumno(alumno), alumno.Id_Alumnado, alumno.id_alumnado);
  if (identidad) anuncianteBluetooth()?.anunciar(anuncioDe(identidad)).catch(avisar('El teléfono no se anuncia'));
}

let emision: AbortController | undefined;

export function emitir(datos: Perfil): void {
  emision?.abort();
  emision = new AbortController();
  mantenerPantallaEncendida(emision.signal);
  emitirPorContacto(datos);
  emitirPorBluetooth(datos);
}

export function callar(): void {
  emision?.abort();
  emision = undefined;
  void window.TesmorBridge?.clearStudentNfcEmulation();
  anuncianteBluetooth()?.callar().catch(avisar('El anuncio no se detuvo'));
}
