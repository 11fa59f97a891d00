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

function linternaDe(pista?: MediaStreamTrack): Camara['alumbrar'] {
  const capacidades: MediaTrackCapabilities & { torch?: boolean } = pista?.getCapabilities?.() ?? {};
  if (!pista || !capacidades.torch) return undefined;
  return (torch) => pista.applyConstraints({ advanced: [{ torch } as MediaTrackConstraintSet] });
}

/**
 * Shows what a camera sees in an element until `fin`, even when that comes before the camera does. Fails when none can
 * be had.
 */
export async function abrirCamara(lugar: Element, fin: AbortSignal, cual: Cual = 'environment'): Promise<Camara> {
  const imagen = await pedirAlguna(cual);
  const apagar = () => {
    for (const pista of imagen.getTracks()) pista.stop();
  };
  if (fin.aborted) apagar();
  fin.throwIfAborted();
  const video = crearVideo(imagen);
  fin.addEventListener('abort', () => {
    apagar();
    video.remove();
  });
  lugar.replaceChildren(video);
  await video.play().catch((error) => console.debug('[Cámara] El video espera un toque:', error));
  return { video, alumbrar: linternaDe(imagen.getVideoTracks()[0]) };
}
