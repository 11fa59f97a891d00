import { mensajeDe } from '../../../runtime/controles';
import { botonPorId, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import type { NumeroDeHuella } from '../../comun/datos/huellas';
import { anotar, mostrarMensaje } from './bitacora';
import { CAPTURAS_REQUERIDAS } from './dedos';
import { guardarCaptura } from './guardado';
import {
  darPorRegistrada,
  huellaActual,
  marcarHuella,
  repetirHuella,
  seguirConLaQueFalta,
  soltarHuella,
} from './huellas';
import { apartarDedo, dedoElegido } from './manos';
import { mostrarAvance, mostrarCalidad } from './progreso';
import { sdk } from './sdk';

/** Capture of one print. It keeps its student and number, whatever the screen asks for meanwhile. */
export interface Captura {
  idAlumno: string;
  numero: NumeroDeHuella;
  muestras: string[];
}

/** Student to register. Missing until it is known which prints the school has. */
let idAlumno: string | undefined;
/** Whether a capture is going on, or failed and waits to be restarted. */
let ocupado = false;

function ocupar(si: boolean): void {
  ocupado = si;
  for (const id of ['btn-iniciar', 'repetir-1', 'repetir-2']) botonPorId(id).disabled = ocupado || !idAlumno;
}

export function permitirCaptura(id: string): void {
  idAlumno = id;
  ocupar(false);
}

const mostrarBarrido = (si: boolean) => porId('captura').classList.toggle('leyendo', si);

/** Shows that the reader no longer waits for the finger. */
export const quitarBarrido = () => mostrarBarrido(false);

/** Ignores samples from now on: they belong to no capture. */
function dejarDeTomar(): void {
  sdk.onSampleAcquired = undefined;
  quitarBarrido();
}

async function iniciarCaptura(): Promise<void> {
  const dedo = dedoElegido();
  if (!dedo) return mostrarMensaje('Primero seleccione un dedo en el panel de manos.', 'warning');
  if (!sdk.connected) return mostrarMensaje('El lector no está conectado.', 'error');
  if (!idAlumno) return;
  const captura: Captura = { idAlumno, numero: huellaActual(), muestras: [] };
  ocupar(true);
  mostrar(true, 'captura');
  mostrarBarrido(true);
  mostrarAvance(0);
  porId('captura').scrollIntoView({ block: 'nearest' });
  mostrarMensaje(`Coloque el dedo (${dedo.nombre}) en el lector. Se necesitan ${CAPTURAS_REQUERIDAS} muestras.`);
  anotar(`Iniciando captura para Huella ${captura.numero} (${dedo.nombre})...`);
  marcarHuella(captura.numero, 'active');
  sdk.onSampleAcquired = ({ sample, quality }) => {
    captura.muestras.push(sample);
    const tomadas = captura.muestras.length;
    anotar(`Muestra ${tomadas}/${CAPTURAS_REQUERIDAS} capturada (calidad: ${quality})`, 'success');
    mostrarAvance(tomadas);
    mostrarCalidad(quality);
    if (tomadas === CAPTURAS_REQUERIDAS) void terminar(captura);
  };
  try {
    await sdk.startCapture({ alumnoId: idAlumno, numeroHuella: captura.numero });
  } catch (error) {
    dejarDeTomar();
    mostrarMensaje(`Error al iniciar captura: ${mensajeDe(error)}`, 'error');
    anotar(mensajeDe(error), 'error');
    ocupar(false);
  }
}

/** Saves a capture that has all its samples. Meanwhile it can't be restarted. */
async function terminar(captura: Captura): Promise<void> {
  const reiniciar = botonPorId('btn-reiniciar');
  const dedo = dedoElegido();
  dejarDeTomar();
  reiniciar.disabled = true;
  const guardada = await guardarCaptura(captura);
  reiniciar.disabled = false;
  ocupar(false);
  if (!guardada) return;
  if (dedo) apartarDedo(captura.numero, dedo);
  darPorRegistrada(captura.numero);
  mostrar(false, 'captura', 'calidad');
  if (!seguirConLaQueFalta()) return;
  const que = `Huella ${captura.numero} registrada`;
  mostrarMensaje(`${que}. Ahora seleccione un dedo diferente para la Huella ${huellaActual()}.`, 'success');
}

function soltarCaptura(): void {
  dejarDeTomar();
  mostrar(false, 'captura', 'calidad');
  mostrarAvance(0);
  soltarHuella(huellaActual());
  ocupar(false);
}

/** Gives up the capture that waits for samples, if any: its reader is gone. One that has them all is being saved. */
export function abandonarCaptura(): void {
  if (sdk.onSampleAcquired) soltarCaptura();
}

function reiniciarCaptura(): void {
  if (sdk.capturing) sdk.stopCapture();
  soltarCaptura();
  if (estaAbierto('btn-iniciar'))
    mostrarMensaje('Captura reiniciada. Seleccione un dedo y presione "Iniciar Captura".');
  anotar('Captura reiniciada');
}

export function prepararCaptura(): void {
  sdk.onQualityReported = ({ quality }) => {
    if (quality !== undefined) mostrarCalidad(quality);
  };
  botonPorId('btn-iniciar').addEventListener('click', iniciarCaptura);
  botonPorId('btn-reiniciar').addEventListener('click', reiniciarCaptura);
  for (const numero of [1, 2] as const)
    botonPorId(`repetir-${numero}`).addEventListener('click', () => repetirHuella(numero));
}
