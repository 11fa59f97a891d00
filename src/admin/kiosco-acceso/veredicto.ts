import { escribir, porId } from '../../runtime/elementos';
import { hoy } from '../../runtime/formato/fecha';
import { sonar, type Tono } from '../../runtime/puente/tonos';
import type { Paso } from '../comun/datos/paso-plantel';

const PASA: Tono = {
  onda: 'sine',
  pasos: [
    [0, 880],
    [0.08, 1320],
  ],
  volumen: 0.2,
  final: 0.01,
  duracion: 0.2,
};
const NO_PASA: Tono = { onda: 'sawtooth', pasos: [[0, 260]], volumen: 0.25, final: 0.01, duracion: 0.4 };

/** Figures of one day: the page stays open for many. */
const cuenta = { dia: '', entradas: 0, salidas: 0, retardos: 0 };
let regreso: number | undefined;

/** Shows one of the card's views. A verdict makes room for the next student by itself. */
function mostrarVista(vista: 'idle' | 'success' | 'noted' | 'error', dura = 0): void {
  porId('kiosk-display-card').dataset.vista = vista;
  clearTimeout(regreso);
  if (dura) regreso = window.setTimeout(mostrarVista, dura, 'idle');
}

/** Shows the student's picture once it has come. Until then no face stands beside the name. */
function ponerFoto(direccion: string): void {
  const lugar = porId('result-photo');
  lugar.querySelector('img')?.remove();
  if (!direccion) return;
  const foto = new Image();
  foto.alt = '';
  foto.hidden = true;
  foto.addEventListener('load', () => {
    foto.hidden = false;
  });
  foto.src = direccion;
  lugar.append(foto);
}

function contar({ movimiento, hora, conRetardo }: Paso): void {
  const dia = hoy();
  if (dia !== cuenta.dia) Object.assign(cuenta, { dia, entradas: 0, salidas: 0, retardos: 0 });
  if (movimiento === 'ENTRADA') cuenta.entradas++;
  else cuenta.salidas++;
  if (conRetardo) cuenta.retardos++;
  escribir('stat-entradas', cuenta.entradas);
  escribir('stat-salidas', cuenta.salidas);
  escribir('stat-retardos', cuenta.retardos);
  escribir('stat-ultimo', hora);
}

export function mostrarPaso(paso: Paso): void {
  void sonar(PASA);
  ponerFoto(paso.foto);
  const tarde = paso.conRetardo && paso.movimiento === 'ENTRADA';
  porId('state-success').classList.toggle('con-retardo', tarde);
  escribir('result-movimiento-badge', tarde ? 'ENTRADA CON RETARDO' : paso.movimiento);
  escribir('result-student-name', paso.nombre);
  escribir('result-student-group', paso.grupo);
  escribir('result-student-control', paso.control);
  escribir('result-student-shift', paso.turno);
  escribir('result-push-status', `📱 Notificación enviada al tutor a las ${paso.hora}`);
  contar(paso);
  mostrarVista('success', 2800);
}

/** Says without alarm that the passage was noted before. */
export function mostrarYaAnotado(mensaje: string): void {
  void sonar(PASA);
  escribir('noted-message', mensaje);
  mostrarVista('noted', 2800);
}

function detener(titulo: string, motivo: string, dura?: number): void {
  void sonar(NO_PASA);
  escribir('error-title', titulo);
  escribir('error-message', motivo);
  mostrarVista('error', dura);
}

export const mostrarRechazo = (motivo: string): void => detener('Acceso denegado', motivo, 3200);

/** Says that the kiosk's session has ended: no student is to blame. It stays until a credential is accepted. */
export const pedirSesion = (): void =>
  detener('Kiosco sin sesión', 'Avisa al personal: hay que volver a iniciar sesión en este equipo.');
