import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { anuncianteBluetooth } from '../../runtime/plataforma/telefono';
import { anuncioDe, identidadDeBaliza } from '../comun/baliza';
import { institucionDeLaPagina, type Perfil } from '../comun/datos/perfil';

const avisar = (que: string) => (error: unknown) => console.warn(`[Credencial] ${que}:`, error);

/** Has the phone answer NFC readers like the student's card. */
export function emitirPorContacto({ id, control, nombre }: Perfil): void {
  window.TesmorBridge?.setStudentNfcEmulation({
    alumnoId: id,
    matricula: control,
    nombre,
    tenantId: institucionDeLaPagina(),
    biometricVerified: true,
  }).catch(avisar('El teléfono no contesta por NFC'));
}

/** Announces the student by Bluetooth to teachers' phones in the room. */
function emitirPorBluetooth({ id, control }: Perfil) {
  const identidad = identidadDeBaliza(control, id);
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
