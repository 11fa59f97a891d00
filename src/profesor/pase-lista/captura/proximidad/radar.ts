// The radar: the teacher's phone hears the students' phones by Bluetooth, and marks who is in the room.

import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { escribir, mostrar, porId } from '../../../../runtime/elementos';
import { copiarAlumno } from '../../../comun/datos/alumnos';
import { idDeAlumno } from '../../../comun/datos/id-de-alumno';
import { BleAttendanceEngine } from '../../../radar/motor-radar';
import type { Deteccion } from '../../../radar/oyentes';
import { alumnosSinMarca, buscarAlumno, estadoDe, faltaEnPlantel, sePuedeMarcar, state } from '../../estado';
import { estaFuera } from '../../filas/orden';
import { momentos } from '../../momentos';
import { sesionAbierta, sigueAbierta } from '../../sesion';
import { Hilo } from './hilo';
import { anotarReconocido, marcarReconocido } from './marca-inmediata';
import { recibirDeVuelta, seguirSalidas } from './salidas-automaticas';
import { alertarSinTorniquete, estaSinTorniquete } from './torniquete';

const hilo = new Hilo('radar-ble-live-feed');

const SIN_ANTENA =
  'Este navegador no puede detectar los teléfonos de tus alumnos. Usa el radar desde la app de Tesmor en tu celular.';

let detectados = 0;
/** Why the last start heard nobody, if it did not. */
let fallo = SIN_ANTENA;

/** Gives the radar the open class's students. It forgets whom it heard before. */
function ponerContexto(): void {
  const alumnos = state.alumnos.map((alumno) => copiarAlumno({ ...alumno, estado: estadoDe(alumno) }));
  window.TesmorBLE?.setClassContext(sesionAbierta()?.idClase, alumnos);
}

/** Gives a listening radar a list that has come, unless it has those students: it would mark anew whom the teacher has marked absent. */
function ponerContextoNuevo(): void {
  const { isScanning, currentClassId, currentClassStudents = [] } = window.TesmorBLE ?? {};
  const quienes = (ids: string[]) => ids.sort().join();
  const losTiene =
    currentClassId === sesionAbierta()?.idClase &&
    quienes(currentClassStudents.map(idDeAlumno)) === quienes(state.alumnos.map(({ id }) => id));
  if (!isScanning || !losTiene) ponerContexto();
}

/** Starts the radar for the open class, and tells whether it listens. Where it can't, it stays off and says why. */
export async function encenderRadar(): Promise<boolean> {
  const radar = window.TesmorBLE;
  fallo = SIN_ANTENA;
  ponerContexto();
  await radar?.startRadar();
  if (!radar?.isScanning) return false;
  if (radar.oyeTelefonos) return true;
  await radar.stopRadar('sin-antena');
  mostrarNotificacion(fallo, 'error');
  return false;
}

export async function alternarRadar(): Promise<void> {
  if (!sesionAbierta()) return mostrarNotificacion('Selecciona primero una clase para activar el radar');
  if (!sePuedeMarcar()) return mostrarNotificacion('Activa la clase para iniciar el registro por radar', 'warning');
  if (window.TesmorBLE?.isScanning) return window.TesmorBLE.stopRadar();
  contarDesdeCero();
  if (await encenderRadar()) mostrarNotificacion('Radar BLE iniciado: Detectando alumnos en el aula', 'success');
}

function contar(cuantos: number): void {
  detectados = cuantos;
  escribir('radar-ble-counter-badge', `${detectados} detectados`);
}

function contarDesdeCero(): void {
  contar(0);
  hilo.esperar('Esperando alumnos cercanos...');
}

function mostrarRadar(escucha: boolean): void {
  porId('btn-radar-ble').ariaPressed = String(escucha);
  mostrar(escucha, 'radar-ble-ping', 'panel-radar-ble');
}

async function alDetectar({ id_alumnado, rssi }: Deteccion): Promise<void> {
  const sesion = sesionAbierta();
  const alumno = buscarAlumno(id_alumnado);
  if (!sesion || !alumno) return;
  if (estaFuera(alumno)) return recibirDeVuelta(alumno, rssi, hilo);
  const sinTorniquete = await estaSinTorniquete(alumno);
  if (!sigueAbierta(sesion)) return;
  if (sinTorniquete) return alertarSinTorniquete(alumno, 'BLE_PROXIMITY', hilo);
  if (!marcarReconocido(alumno, 'BLE_PROXIMITY', `Radar BLE (${rssi} dBm)`)) return;
  contar(detectados + 1);
  hilo.agregar({ nombre: alumno.nombre, texto: `${rssi} dBm`, tono: 'is-info', luz: 'late' });
}

/** Hears anew whom the radar took for missing at the gate, once the gate has seen him, unless the teacher has marked him. */
function juzgarDeNuevo(): void {
  for (const alumno of alumnosSinMarca()) {
    if (state.reconocidos[alumno.id]?.BLE_PROXIMITY !== false || faltaEnPlantel(alumno)) continue;
    window.TesmorBLE?.detectedStudents.delete(alumno.id);
    anotarReconocido(alumno.id, 'BLE_PROXIMITY', true);
  }
}

/** Connects the page to the radar: marks whom it hears, and shows them. */
export function escucharRadar(): void {
  window.TesmorBLE ??= new BleAttendanceEngine();
  const radar = window.TesmorBLE;
  contarDesdeCero();
  radar.onStatusChange(({ isScanning }) => mostrarRadar(isScanning));
  radar.onStudentDetected((deteccion) => void alDetectar(deteccion));
  radar.onError((mensaje) => {
    fallo = mensaje;
  });
  seguirSalidas(radar, hilo);
  porId('btn-detener-radar-ble').addEventListener('click', () => void radar.stopRadar());
  momentos.llegaLaLista.escuchar(ponerContextoNuevo);
  momentos.seDibujaLaLista.escuchar(juzgarDeNuevo);
  momentos.seDejaLaClase.escuchar(() => radar.stopRadar('cambio-clase'));
  momentos.seCierraLaClase.escuchar(() => radar.stopRadar());
  // Otherwise the phone would go on listening for a page that is gone.
  addEventListener('pagehide', () => void radar.stopRadar());
}
