import { mensajeDe } from '../../../runtime/controles';
import { boton, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import type { NumeroDeHuella } from '../../comun/datos/huellas';
import { addLog, showMessage } from './bitacora';
import { CAPTURAS_REQUERIDAS } from './dedos';
import { processEnrollment } from './guardado';
import {
  darPorRegistrada,
  huellaActual,
  seguirConLaSegunda,
  showComplete,
  soltarHuella,
  updateHuellaStatus,
} from './huellas';
import { dedoElegido, markFingerRegistered } from './manos';
import { updateCaptureProgress, updateQuality } from './progreso';
import { sdk } from './sdk';

/** Keeps its student and its number to the end, whatever the screen asks for meanwhile. */
export interface Captura {
  idAlumno: string;
  numero: NumeroDeHuella;
  muestras: string[];
}

/** Whose fingerprints these are. Missing until it is known which of them the school has. */
let idAlumno: string | undefined;
/** A capture is going on, or came to nothing and is yet to be put aside. */
let ocupado = false;

function ocupar(si: boolean): void {
  ocupado = si;
  boton('btn-iniciar').disabled = ocupado || !idAlumno;
}

export function permitirCaptura(id: string): void {
  idAlumno = id;
  ocupar(false);
}

const mostrarBarrido = (si: boolean) => porId('captura').classList.toggle('leyendo', si);

/** The reader no longer waits for the finger. */
export const quitarBarrido = () => mostrarBarrido(false);

/** Samples that come from now on belong to no capture. */
export function dejarDeTomar(): void {
  sdk.onSampleAcquired = undefined;
  quitarBarrido();
}

async function startCaptureFlow(): Promise<void> {
  const dedo = dedoElegido();
  if (!dedo) return showMessage('Primero seleccione un dedo en el panel de manos.', 'warning');
  if (!sdk.connected) return showMessage('El lector no está conectado.', 'error');
  if (!idAlumno) return;
  const captura: Captura = { idAlumno, numero: huellaActual(), muestras: [] };
  ocupar(true);
  mostrar(true, 'captura');
  mostrarBarrido(true);
  updateCaptureProgress(0);
  porId('captura').scrollIntoView({ block: 'nearest' });
  showMessage(`Coloque el dedo (${dedo.nombre}) en el lector. Se necesitan ${CAPTURAS_REQUERIDAS} muestras.`);
  addLog(`Iniciando captura para Huella ${captura.numero} (${dedo.nombre})...`);
  updateHuellaStatus(captura.numero, 'active');
  sdk.onSampleAcquired = ({ sample, quality }) => {
    captura.muestras.push(sample);
    const tomadas = captura.muestras.length;
    addLog(`Muestra ${tomadas}/${CAPTURAS_REQUERIDAS} capturada (calidad: ${quality})`, 'success');
    updateCaptureProgress(tomadas);
    updateQuality(quality);
    if (tomadas === CAPTURAS_REQUERIDAS) void terminar(captura);
  };
  try {
    await sdk.startCapture({ alumnoId: idAlumno, numeroHuella: captura.numero });
  } catch (error) {
    dejarDeTomar();
    showMessage(`Error al iniciar captura: ${mensajeDe(error)}`, 'error');
    addLog(mensajeDe(error), 'error');
    ocupar(false);
  }
}

/** All samples are there. What is being saved cannot be put aside. */
async function terminar(captura: Captura): Promise<void> {
  const reiniciar = boton('btn-reiniciar');
  dejarDeTomar();
  reiniciar.disabled = true;
  const guardada = await processEnrollment(captura);
  reiniciar.disabled = false;
  ocupar(false);
  if (!guardada) return;
  markFingerRegistered();
  darPorRegistrada(captura.numero);
  mostrar(false, 'captura', 'calidad');
  if (captura.numero === 2) return showComplete();
  seguirConLaSegunda();
  showMessage('Huella 1 registrada. Ahora seleccione un dedo diferente para la Huella 2.', 'success');
}

function resetCapture(): void {
  if (sdk.capturing) sdk.stopCapture();
  dejarDeTomar();
  mostrar(false, 'captura', 'calidad');
  updateCaptureProgress(0);
  soltarHuella(huellaActual());
  ocupar(false);
  if (estaAbierto('btn-iniciar')) showMessage('Captura reiniciada. Seleccione un dedo y presione "Iniciar Captura".');
  addLog('Captura reiniciada');
}

export function prepararCaptura(): void {
  sdk.onQualityReported = ({ quality }) => {
    if (quality !== undefined) updateQuality(quality);
  };
  boton('btn-iniciar').addEventListener('click', startCaptureFlow);
  boton('btn-reiniciar').addEventListener('click', resetCapture);
}
