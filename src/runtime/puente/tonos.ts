export interface Tono {
  onda: OscillatorType;
  /** Seconds until it begins. */
  espera?: number;
  /** Frequency in Hz from each moment on, in seconds. */
  pasos: [desde: number, hertz: number][];
  volumen: number;
  /** Volume that it fades to. */
  final?: number;
  duracion: number;
}

const DETECTADO: Tono = {
  onda: 'sine',
  pasos: [
    [0, 1046.5],
    [0.05, 1318.5],
  ],
  volumen: 0.12,
  duracion: 0.15,
};
const TOCADO: Tono = {
  onda: 'sine',
  pasos: [
    [0, 1174.7],
    [0.04, 1568],
  ],
  volumen: 0.14,
  duracion: 0.12,
};
const ADVERTENCIA: Tono = {
  onda: 'triangle',
  pasos: [
    [0, 440],
    [0.08, 349],
  ],
  volumen: 0.15,
  duracion: 0.22,
};
const SENCILLO: Tono = { onda: 'sine', pasos: [[0, 880]], volumen: 0.08, duracion: 0.08 };

const TONOS = new Map([
  ['success', DETECTADO],
  ['ble-detected', DETECTADO],
  ['nfc-detected', TOCADO],
  ['warning', ADVERTENCIA],
]);

/** Longest delay: a tone that the browser held back until the next touch would only confuse. */
const RETRASO_MAXIMO_MS = 250;

let salida: AudioContext | undefined;

async function abrirSalida(): Promise<AudioContext> {
  salida ??= new AudioContext();
  await salida.resume();
  return salida;
}

// Safari, which alone has `audioSession`, lets a page sound by itself only once its audio was opened in a touch.
if ('audioSession' in navigator) addEventListener('click', abrirSalida, true);

export const playBeep = (tipo = 'success') => sonar(TONOS.get(tipo) ?? SENCILLO);

/** Plays one tone that fades out, or nothing where the page may not sound. */
export async function sonar({ onda, espera = 0, pasos, volumen, final = 0.001, duracion }: Tono): Promise<void> {
  if (!window.AudioContext) return;
  try {
    const pedido = performance.now();
    const abierta = await abrirSalida();
    if (performance.now() - pedido > RETRASO_MAXIMO_MS) return;

    const inicio = abierta.currentTime + espera;
    const oscilador = new OscillatorNode(abierta, { type: onda });
    const ganancia = new GainNode(abierta);
    for (const [desde, hertz] of pasos) oscilador.frequency.setValueAtTime(hertz, inicio + desde);
    ganancia.gain.setValueAtTime(volumen, inicio);
    ganancia.gain.exponentialRampToValueAtTime(final, inicio + duracion);
    oscilador.connect(ganancia).connect(abierta.destination);
    oscilador.start(inicio);
    oscilador.stop(inicio + duracion);
  } catch (error) {
    console.debug('[TesmorBridge] No se pudo reproducir el tono:', error);
  }
}
