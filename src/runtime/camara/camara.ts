import { esperar } from '../esperar';

/** The camera at that side of the device, or this very one. */
export type Cual = 'environment' | 'user' | MediaDeviceInfo;

export interface Camara {
  video: HTMLVideoElement;
  /** Turns the lamp beside the camera on or off. Missing where there is none. */
  alumbrar?: (encendida: boolean) => Promise<void>;
}

const TRASERA = ['back', 'trasera', 'posterior', 'environment'];
/** Names of lenses that see a code too small or not at all. */
const LENTE_ESPECIAL = /wide|ultra|macro|depth|telephoto/i;

const nombra = ({ label }: MediaDeviceInfo, palabras: string[]) =>
  palabras.some((palabra) => label.toLowerCase().includes(palabra));

/** Chooses the camera to read codes with: the main one at the back, as far as the names tell. */
export const elegirCamara = (camaras: MediaDeviceInfo[]): MediaDeviceInfo | undefined =>
  camaras.find((una) => nombra(una, [...TRASERA, '0']) && !LENTE_ESPECIAL.test(una.label)) ??
  camaras.find((una) => nombra(una, TRASERA)) ??
  camaras[0];

/** Size of the picture: a code on the wall of a classroom is small. */
const DETALLE: MediaTrackConstraints = { width: { ideal: 1280 }, height: { ideal: 720 } };

const pedir = (cual: MediaTrackConstraints) =>
  navigator.mediaDevices.getUserMedia({ video: { ...DETALLE, ...cual }, audio: false });

const senas = (cual: Cual): MediaTrackConstraints =>
  typeof cual === 'string' ? { facingMode: cual } : { deviceId: { exact: cual.deviceId } };

async function pedirAlguna(cual: Cual): Promise<MediaStream> {
  try {
    return await pedir(senas(cual));
  } catch (error) {
    // People who have just said no are not asked again.
    if (error instanceof DOMException && error.name === 'NotAllowedError') throw error;
    console.warn('[Cámara] No abrió la que se pidió; se busca otra:', error);
    const aparatos = await navigator.mediaDevices.enumerateDevices();
    const elegida = elegirCamara(aparatos.filter(({ kind }) => kind === 'videoinput'));
    return pedir(senas(elegida?.deviceId ? elegida : 'user'));
  }
}

function crearVideo(imagen: MediaStream): HTMLVideoElement {
  const video = document.createElement('video');
  for (const atributo of ['playsinline', 'webkit-playsinline', 'muted', 'autoplay'])
    video.setAttribute(atributo, 'true');
  video.muted = true;
  video.srcObject = imagen;
  return video;
}

const imagenDe = ({ srcObject }: HTMLVideoElement) => srcObject as MediaStream;
const pistaDe = (video: HTMLVideoElement) => imagenDe(video).getVideoTracks()[0];

function linternaDe(video: HTMLVideoElement): Camara['alumbrar'] {
  const capacidades: MediaTrackCapabilities & { torch?: boolean } = pistaDe(video)?.getCapabilities?.() ?? {};
  if (!capacidades.torch) return undefined;
  return async (torch) => pistaDe(video)?.applyConstraints({ advanced: [{ torch } as MediaTrackConstraintSet] });
}

function apagar(imagen: MediaStream): void {
  for (const pista of imagen.getTracks()) pista.stop();
}

const reproducir = (video: HTMLVideoElement) =>
  video.play().catch((error) => console.debug('[Cámara] El video espera un toque:', error));

const ENTRE_INTENTOS_MS = 1000;

/** Opens the camera again where the device has taken it away: a call came, or somebody pulled the cable. */
async function recuperar(video: HTMLVideoElement, fin: AbortSignal, cual: Cual): Promise<void> {
  while (!fin.aborted) {
    await esperar(ENTRE_INTENTOS_MS);
    const imagen = document.hidden || fin.aborted ? undefined : await pedirAlguna(cual).catch(siSePermite);
    if (!imagen) continue;
    if (fin.aborted) return apagar(imagen);
    video.srcObject = imagen;
    void reproducir(video);
    return seguir(video, fin, cual);
  }
}

/** Lets it be tried again, unless somebody has said no. */
function siSePermite(error: unknown): undefined {
  if (error instanceof DOMException && error.name === 'NotAllowedError') throw error;
}

function seguir(video: HTMLVideoElement, fin: AbortSignal, cual: Cual): void {
  const volver = () =>
    recuperar(video, fin, cual).catch((error) => console.warn('[Cámara] No se pudo abrir otra vez:', error));
  pistaDe(video)?.addEventListener('ended', volver, { once: true });
}

/** Shows what a camera sees in an element until `fin`, which may come before the camera does. Fails without one. */
export async function abrirCamara(lugar: Element, fin: AbortSignal, cual: Cual = 'environment'): Promise<Camara> {
  const imagen = await pedirAlguna(cual);
  if (fin.aborted) apagar(imagen);
  fin.throwIfAborted();
  const video = crearVideo(imagen);
  fin.addEventListener('abort', () => {
    apagar(imagenDe(video));
    video.remove();
  });
  lugar.replaceChildren(video);
  seguir(video, fin, cual);
  await reproducir(video);
  return { video, alumbrar: linternaDe(video) };
}
