import { SITIO_DE_IMAGENES, SITIO_DE_VIDEOS } from '../../../runtime/ajustes';

export interface Video {
  /** The video platform's id. */
  videoId: string;
  titulo: string;
  canal: string;
  /** "5:44" */
  duracion: string;
  desc: string;
}

export const urlDeVideo = (videoId: string): string => `${SITIO_DE_VIDEOS}/watch?v=${videoId}`;

export const urlDeImagen = (videoId: string): string => `${SITIO_DE_IMAGENES}/vi/${videoId}/mqdefault.jpg`;

/** `arroba` is the channel's own name there: "@curiosamente". */
export const urlDeCanal = (arroba: string): string => `${SITIO_DE_VIDEOS}/${arroba}`;

/** Hides stills that fail to load, now or later. Their cards stay. */
export function ocultarImagenesPerdidas(lugar: HTMLElement): void {
  const ocultar = (imagen: HTMLImageElement) => imagen.classList.add('hidden');
  lugar.addEventListener('error', ({ target }) => target instanceof HTMLImageElement && ocultar(target), true);
  for (const imagen of lugar.querySelectorAll('img')) if (imagen.complete && !imagen.naturalWidth) ocultar(imagen);
}
