// The scanner: the device's camera reads credentials, one student after the other.
import { confirmar } from '../../../../runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import type { Cual } from '../../../../runtime/camara/camara';
import { SinLector } from '../../../../runtime/camara/lector';
import { prepararPanel } from '../../../../runtime/dialogos/panel';
import { escribir, porId } from '../../../../runtime/elementos';
import { esperar } from '../../../../runtime/esperar';
import { ofrecerPantallaCompleta, salirDePantallaCompleta } from '../../../../runtime/plataforma/pantalla-completa';
import { mantenerPantallaEncendida } from '../../../../runtime/plataforma/pantalla-encendida';
import { leerCredenciales, RELEVO_MS } from '../../../comun/leer-credenciales';
import { activarClaseAbierta } from '../../clase/activacion';
import { sePuedeMarcar, state, tieneMarcaDePresente } from '../../estado';
import { momentos } from '../../momentos';
import { sesionAbierta, sigueAbierta } from '../../sesion';
import { atenderLectura, olvidarEscaneos } from './lectura';

const ID = 'modal-escaner-qr';

/** How long the last student's result stays before the dialog closes. */
const DESPEDIDA_MS = 700;

/** Ends when the scanner's dialog closes. */
let apertura: AbortController | undefined;
/** Ends when the camera in use is let go. */
let corrida: AbortController | undefined;
let camaras: MediaDeviceInfo[] = [];
let enUso = 0;

export const estaEscaneando = (): boolean => apertura !== undefined;

/** Shows how many students are in the room, without those who are justified or out on a pass. */
function actualizarProgresoQuiosco(): void {
  const { length: todos } = state.alumnos;
  if (!todos) return;
  const dentro = state.alumnos.filter(tieneMarcaDePresente).length;
  const parte = Math.round((100 * dentro) / todos);
  escribir('quiosco-counter-badge', `${dentro} / ${todos} (${parte}%)`);
  porId('quiosco-progress-bar-fill').style.width = `${parte}%`;
}

/** Opens the scanner for the open class, and offers to activate the class first if it takes no marks yet. */
export async function abrirEscaner(): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion) return mostrarNotificacion('Selecciona una clase antes de escanear', 'warning');
  if (!sePuedeMarcar()) {
    const seActiva = await confirmar({
      icono: 'question',
      titulo: '¿Activar clase para escáner QR?',
      texto: 'Para registrar la llegada de los alumnos mediante el escáner es necesario activar la clase.',
      confirmar: 'Sí, activar clase',
    });
    if (!seActiva) return;
    await activarClaseAbierta();
    if (!sigueAbierta(sesion)) return;
  }
  await abrirDialogoDelEscaner();
}

async function abrirDialogoDelEscaner(): Promise<void> {
  if (apertura) return;
  apertura = new AbortController();
  olvidarEscaneos();
  mantenerPantallaEncendida(apertura.signal);
  porId('modal-modo-continuo', HTMLInputElement).checked = true;
  prepararPanel(ID).abrir();
  await encenderCamara('environment');
}

async function encenderCamara(cual: Cual): Promise<void> {
  corrida = new AbortController();
  const { signal: fin } = corrida;
  try {
    const { video } = await leerCredenciales(porId('qr-reader'), leer, fin, cual);
    const aparatos = await navigator.mediaDevices.enumerateDevices();
    camaras = aparatos.filter(({ kind }) => kind === 'videoinput');
    const [pista] = (video.srcObject as MediaStream).getVideoTracks();
    enUso = camaras.findIndex(({ deviceId }) => deviceId === pista?.getSettings().deviceId);
  } catch (error) {
    if (fin.aborted) return;
    console.warn('[Pase de lista] La cámara no arrancó:', error);
    corrida.abort();
    mostrarNotificacion(porQueNoArranco(error), 'error');
  }
}

function porQueNoArranco(error: unknown): string {
  if (error instanceof SinLector) return error.message;
  const noHay = error instanceof DOMException && error.name === 'NotFoundError';
  return noHay ? 'No se detectaron cámaras en este dispositivo' : 'Error al iniciar la cámara. Revisa permisos.';
}

async function alternarCamaraModal(): Promise<void> {
  const siguiente = camaras[(enUso + 1) % camaras.length];
  if (!siguiente || camaras.length < 2) return mostrarNotificacion('Solo hay 1 cámara disponible');
  corrida?.abort();
  const vez = corrida;
  await esperar(RELEVO_MS);
  if (!apertura || vez !== corrida) return;
  await encenderCamara(siguiente);
  mostrarNotificacion(`Cámara: ${siguiente.label || 'Siguiente cámara'}`);
}

export function leer(codigo: string): void {
  const marco = atenderLectura(codigo);
  if (!marco || !apertura || porId('modal-modo-continuo', HTMLInputElement).checked) return;
  const { signal: fin } = apertura;
  setTimeout(() => fin.aborted || cerrarEscanerCamaraModal(), DESPEDIDA_MS);
}

/** Closes the scanner and lets go of the camera, also where somebody else has hidden the dialog. */
export function cerrarEscanerCamaraModal(): void {
  apertura?.abort();
  corrida?.abort();
  apertura = undefined;
  olvidarEscaneos();
  void salirDePantallaCompleta();
  prepararPanel(ID).cerrar();
}

export function prepararEscaner(): void {
  prepararPanel(ID, cerrarEscanerCamaraModal);
  porId('modal-btn-cambiar-camara').addEventListener('click', alternarCamaraModal);
  ofrecerPantallaCompleta('btn-quiosco-fullscreen', porId(ID));
  actualizarProgresoQuiosco();
  momentos.seDibujaLaLista.escuchar(actualizarProgresoQuiosco);
}
