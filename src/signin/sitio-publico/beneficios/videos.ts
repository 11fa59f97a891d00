import { quiereMovimiento } from '../../../runtime/movimiento';
import { todos } from '../elegir';

/** Plays the slides' recordings. Who wants less motion starts them with their own buttons. */
export function prepararVideos(carrusel: HTMLElement) {
  const videos = todos('.video-shape video', carrusel).filter((uno) => uno instanceof HTMLVideoElement);

  const pausar = () => {
    for (const video of videos) video.pause();
  };

  return {
    pausar,
    /** Plays the slide's recording from its start. */
    reproducir(lamina?: HTMLElement): void {
      pausar();
      for (const video of videos) {
        video.controls = !quiereMovimiento();
        if (video.currentTime) video.currentTime = 0;
      }
      const suyo = videos.find((video) => lamina?.contains(video));
      if (quiereMovimiento()) suyo?.play().catch(() => {}); // browsers may refuse; the picture stays
    },
  };
}
