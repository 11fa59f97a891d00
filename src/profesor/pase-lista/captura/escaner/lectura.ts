// Takes in the credentials that any reader has read: finds the student in the open class, and marks him as present.
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { comoSeLeyo } from '../../../../runtime/codigo-tecleado';
import { escribir, estaAbierto } from '../../../../runtime/elementos';
import { alumnoDeCredencial, talComoEsta } from '../../../comun/credencial';
import type { Alumno } from '../../../comun/datos/alumnos';
import { QRDecoder } from '../../../offline/credencial';
import { estadoDe, sePuedeMarcar, state } from '../../estado';
import { iluminarFila, reacomodarAlumnos } from '../../filas/lista';
import { estaFuera } from '../../filas/orden';
import { programarAutoguardado } from '../../marcas/guardado';
import { ponerMarca } from '../../marcas/marcar';
import { marcarReingresoTemporal } from '../../salida-temporal/salida-temporal';
import { sesionAbierta } from '../../sesion';
import { sonarAviso } from '../../tonos';
import { mostrarRespuesta } from './respuesta';

/** Within this time the same credential counts once: the camera reads it ten times a second. */
const REPETICION_MS = 2500;

const ultimasLecturas = new Map<string, number>();
/** Who came back to the room by a scan. Whoever was late stays so, however long the credential is held up. */
const reingresaron = new Set<string>();
let contador = 0;

export function olvidarEscaneos(): void {
  ultimasLecturas.clear();
  reingresaron.clear();
}

function yaEstaRegistrado(alumno: Alumno): boolean {
  const estado = estadoDe(alumno);
  return estado === 'PRESENTE' || (estado === 'RETARDO' && reingresaron.has(alumno.id));
}

function esRepetida(clave: string): boolean {
  const ahora = Date.now();
  if (ahora - (ultimasLecturas.get(clave) ?? 0) < REPETICION_MS) return true;
  ultimasLecturas.set(clave, ahora);
  return false;
}

function rechazar(mensaje: string): void {
  window.TesmorOffline?.Sync.playAudioBeep('error');
  window.TesmorOffline?.Sync.hapticFeedback('heavy');
  sonarAviso('error');
  mostrarRespuesta(mensaje, { exito: false });
}

/** Tells the teacher to activate the class, in the scanner too: it hides notices where it fills the screen. */
function pedirActivacion(): void {
  const mensaje = 'Debes activar la clase o ingresar a modo edición antes de escanear asistencias';
  mostrarNotificacion(mensaje, 'warning');
  if (estaAbierto('modal-escaner-qr')) mostrarRespuesta(mensaje, { exito: false });
}

function marcarPresente(alumno: Alumno): void {
  const { id, nombre } = alumno;
  ponerMarca(id, 'PRESENTE');
  window.TesmorOffline?.Sync.playAudioBeep('success');
  window.TesmorOffline?.Sync.hapticFeedback('medium');
  sonarAviso('success');
  contador += 1;
  escribir('modal-scanner-contador', `${contador} escaneados`);
  mostrarRespuesta(`${nombre} marcado PRESENTE`, { alumno });
  reacomodarAlumnos();
  void iluminarFila(id);
  programarAutoguardado();
}

/** Takes in one code, and tells whether it marked somebody. */
export function atenderLectura(codigo: string): boolean {
  if (!codigo.trim() || !sesionAbierta()) return false;
  if (!sePuedeMarcar()) {
    if (!esRepetida('')) pedirActivacion();
    return false;
  }
  const credencial = QRDecoder.parse(comoSeLeyo(codigo));
  if (esRepetida((credencial?.alumnoId ?? codigo).trim().toLowerCase())) return false;
  const alumno = credencial && alumnoDeCredencial(state.alumnos, credencial, talComoEsta);
  if (!alumno) rechazar('Alumno no pertenece a esta clase');
  else if (estaFuera(alumno)) {
    mostrarRespuesta(`Reingreso al aula: ${alumno.nombre}`, { alumno });
    reingresaron.add(alumno.id);
    void marcarReingresoTemporal(alumno.id);
    void iluminarFila(alumno.id);
  } else if (yaEstaRegistrado(alumno)) {
    window.TesmorOffline?.Sync.hapticFeedback('light');
    mostrarRespuesta(`Ya registrado: ${alumno.nombre}`, { alumno });
  } else {
    marcarPresente(alumno);
    return true;
  }
  return false;
}
