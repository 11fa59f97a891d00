import { setTimeout as esperar } from 'node:timers/promises';
import type { BrowserContext } from '@playwright/test';
import encodeQr from 'qr';

const codificar = (texto: string) => encodeQr(texto, 'raw', { ecc: 'medium' });
let codigoALaVista = codificar('nothing yet');

/** Holds a code before the cameras that `ponerCamara` gives. */
export const mostrarCodigo = (texto: string) => {
  codigoALaVista = codificar(texto);
};

/** Gives the device a camera: Firefox's own, made for tests, can't show a code. */
export async function ponerCamara(context: BrowserContext) {
  await context.exposeFunction('mirarCodigo', () => esperar(100).then(() => codigoALaVista));
  await context.addInitScript(() => {
    const { mediaDevices } = navigator;
    if (!mediaDevices) return;
    const abrir = mediaDevices.getUserMedia.bind(mediaDevices);

    async function filmar(dibujo: CanvasRenderingContext2D, pista?: MediaStreamTrack) {
      while (pista?.readyState === 'live') {
        const codigo: boolean[][] = await Reflect.get(window, 'mirarCodigo')();
        dibujo.fillStyle = 'white';
        dibujo.fillRect(0, 0, 640, 480);
        dibujo.fillStyle = 'black';
        for (const [y, fila] of codigo.entries())
          for (const [x, esOscura] of fila.entries()) if (esOscura) dibujo.fillRect(40 + x * 8, 40 + y * 8, 8, 8);
      }
    }

    mediaDevices.getUserMedia = async (pedido) => {
      if (!pedido?.video) return abrir(pedido);
      const lienzo = Object.assign(document.createElement('canvas'), { width: 640, height: 480 });
      const dibujo = lienzo.getContext('2d');
      const imagen = lienzo.captureStream();
      if (dibujo) filmar(dibujo, imagen.getVideoTracks()[0]).catch(() => {}); // the page is gone
      return imagen;
    };
  });
}
