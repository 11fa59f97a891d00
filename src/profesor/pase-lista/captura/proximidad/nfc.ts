// The NFC receiver: students hold their phone or card against the teacher's phone, and are marked.
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { escribir, mostrar, porId } from '../../../../runtime/elementos';
import { enLaEscuela } from '../../../../runtime/formato/en-la-escuela';
import { formatearHora } from '../../../../runtime/formato/hora';
import { primerNombre } from '../../../../runtime/formato/palabras';
import { pluralizar } from '../../../../runtime/formato/texto';
import { mantenerPantallaEncendida } from '../../../../runtime/plataforma/pantalla-encendida';
import { type EtiquetaNfc, enTelefono } from '../../../../runtime/plataforma/telefono';
import { idDe, primero } from '../../../../runtime/registro';
import { buscarAlumno } from '../../../comun/credencial';
import type { Alumno } from '../../../comun/datos/alumnos';
import { estadoDe, sePuedeMarcar, state, tieneMarcaDePresente } from '../../estado';
import { estaFuera } from '../../filas/orden';
import { momentos } from '../../momentos';
import { marcarReingresoTemporal } from '../../salida-temporal/salida-temporal';
import { sesionAbierta } from '../../sesion';
import { Hilo } from './hilo';
import { marcarReconocido } from './marca-inmediata';
import { alertarSinTorniquete, estaSinTorniquete } from './torniquete';

/** The receiver from its start to its end. */
interface Recepcion {
  fin: AbortController;
  escucha: boolean;
  registrados: number;
  /** Ids of students who have their mark. */
  listos: Set<string>;
}

const IDENTIFICADORES = ['alumnoId', 'matricula', 'm', 'nroControl', 'nro_control', 'id', 'uid', 'curp'];

const hilo = new Hilo('nfc-live-feed');

let recepcion: Recepcion | undefined;
let arranque: Promise<boolean> = Promise.resolve(false);
/** The last start or stop: the device has one reader, and the next one waits for it. */
let turno: Promise<unknown> = Promise.resolve();

export const isNfcReaderActive = (): boolean => recepcion?.escucha ?? false;

/**
 * Starts the receiver for the open class, and tells whether it listens. `automatico`: nobody has asked for it, so a
 * browser's failure is not shown. A phone's is: the teacher can mend it.
 */
export async function activarReceptorNfcActivo({ automatico = false } = {}): Promise<boolean> {
  if (recepcion) return arranque;
  if (!sesionAbierta()) mostrarNotificacion('Selecciona primero una clase para activar el receptor NFC');
  else if (!sePuedeMarcar())
    mostrarNotificacion('Activa la clase para iniciar el registro por contacto NFC', 'warning');
  else {
    recepcion = { fin: new AbortController(), escucha: false, registrados: 0, listos: yaRegistrados() };
    arranque = encender(recepcion, automatico);
    return arranque;
  }
  return false;
}

const yaRegistrados = () => new Set(state.alumnos.filter(tieneMarcaDePresente).map(({ id }) => id));

async function encender(esta: Recepcion, automatico: boolean): Promise<boolean> {
  const { signal: fin } = esta.fin;
  mantenerPantallaEncendida(fin);
  const inicio = turno.then(() => (fin.aborted ? undefined : leer(esta)));
  turno = inicio.catch(() => {});
  try {
    await inicio;
  } catch (error) {
    console.warn('[Pase de lista] Receptor NFC sin iniciar:', error);
    if (fin.aborted) return false;
    apagar(esta);
    if (!automatico || enTelefono())
      mostrarNotificacion(
        `No se pudo activar el receptor NFC: ${error instanceof Error ? error.message : error}`,
        'error',
      );
    return false;
  }
  if (!sePuedeMarcar()) apagar(esta);
  if (fin.aborted) return false;
  esta.escucha = true;
  contar(esta);
  hilo.esperar('Esperando contacto con teléfonos de alumnos...');
  mostrarReceptor(true);
  mostrarNotificacion('Receptor NFC activo: Acerca los teléfonos al reverso', 'success');
  return true;
}

async function leer(esta: Recepcion): Promise<void> {
  const puente = window.TesmorBridge;
  if (!puente) throw new Error('NFC no soportado en esta plataforma');
  const { supported, enabled, label } = await puente.checkNfcCapabilities();
  console.log('[Pase de lista] NFC:', label);
  if (supported && !enabled) throw new Error('el NFC de este teléfono está apagado. Enciéndelo e inténtalo de nuevo.');
  await puente.startNfcReader((etiqueta) => void alAcercar(esta, etiqueta));
}

function apagar({ fin }: Recepcion): void {
  fin.abort();
  recepcion = undefined;
  turno = turno.then(() => window.TesmorBridge?.stopNfcReader()).catch(console.warn);
  mostrarReceptor(false);
}

export async function detenerReceptorNfcActivo(): Promise<void> {
  if (!recepcion) return;
  const { escucha, registrados } = recepcion;
  apagar(recepcion);
  const cuantos = pluralizar(registrados, 'alumno registrado', 'alumnos registrados');
  if (escucha) mostrarNotificacion(`Receptor NFC detenido (${cuantos})`);
  await turno;
}

const contar = ({ registrados }: Recepcion) => escribir('nfc-counter-badge', `${registrados} registrados`);

function mostrarReceptor(escucha: boolean): void {
  porId('btn-receptor-nfc').ariaPressed = String(escucha);
  mostrar(escucha, 'nfc-pulse-ping', 'panel-receptor-nfc');
}

function advertir(mensaje: string): void {
  window.TesmorBridge?.haptic('warning');
  window.TesmorBridge?.playBeep('warning');
  mostrarNotificacion(mensaje, 'warning');
}

/** Asks the student to unlock his phone with finger or face: before that it names nobody. */
function pedirLlave(etiqueta: EtiquetaNfc): void {
  const nombre = primerNombre(String(primero(etiqueta, 'nombre', 'n', 'matricula', 'm') ?? 'Estudiante'));
  advertir(`Llave biométrica requerida: ${nombre} debe validar su huella o Face ID en su celular`);
  hilo.agregar({ nombre, texto: 'Sin huella', tono: 'is-warn', luz: 'fija' });
}

async function alAcercar(esta: Recepcion, etiqueta: EtiquetaNfc): Promise<void> {
  if (!esta.escucha || esta.fin.signal.aborted || !etiqueta) return;
  if (etiqueta.error === 'BIOMETRIC_AUTH_REQUIRED' || etiqueta.bio === false) return pedirLlave(etiqueta);
  const id = idDe(primero(etiqueta, ...IDENTIFICADORES));
  if (!id) return;
  const alumno = buscarAlumno(state.alumnos, id, ['id', 'control', 'curp']);
  if (!alumno) return advertir('Dispositivo no registrado en esta clase');
  const sinTorniquete = await estaSinTorniquete(alumno);
  if (esta.fin.signal.aborted) return;
  if (sinTorniquete) alertarSinTorniquete(alumno, 'NFC_CONTACT', hilo);
  else registrar(esta, alumno);
}

function registrar(esta: Recepcion, alumno: Alumno): void {
  const { id, nombre } = alumno;
  const vinoAntes = esta.listos.has(id);
  if (estaFuera(alumno)) void marcarReingresoTemporal(id);
  else if (vinoAntes && estadoDe(alumno) !== 'AUSENTE') {
    window.TesmorBridge?.haptic('light');
    mostrarNotificacion(`${primerNombre(nombre)} ya registrado previamente`);
  } else if (marcarReconocido(alumno, 'NFC_CONTACT', 'Contacto telefónico NFC')) {
    esta.listos.add(id);
    if (!vinoAntes) esta.registrados += 1;
    contar(esta);
    window.TesmorBridge?.haptic('success');
    window.TesmorBridge?.playBeep('nfc-detected');
    const hora = formatearHora(enLaEscuela(), { showSeconds: true });
    hilo.agregar({ nombre, texto: hora, tono: 'is-ok', luz: 'late' });
    mostrarNotificacion(`¡Asistencia NFC! ${primerNombre(nombre)}`, 'success');
  }
}

export const alternarReceptorNfc = (): Promise<unknown> =>
  isNfcReaderActive() ? detenerReceptorNfcActivo() : activarReceptorNfcActivo();

export function prepararReceptorNfc(): void {
  porId('btn-detener-receptor-nfc').addEventListener('click', detenerReceptorNfcActivo);
  momentos.seDejaLaClase.escuchar(detenerReceptorNfcActivo);
  momentos.seCierraLaClase.escuchar(detenerReceptorNfcActivo);
  // Otherwise the phone would go on reading for a page that is gone.
  addEventListener('pagehide', () => void detenerReceptorNfcActivo());
}
