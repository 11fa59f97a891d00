import { html } from 'lit-html';
import { comoDataUrl } from '../../../runtime/archivos';
import { mensajeDe } from '../../../runtime/controles';
import { campoPorId } from '../../../runtime/elementos';
import { aligerar } from '../../../runtime/foto';
import { icono } from '../../../runtime/icono';
import { advertir } from '../avisos';
import { estadoDelEscaneo } from './estado';

const MAXIMO = 10 * 2 ** 20;

let ultimo: File | undefined;

/** Forgets the picture and its reading, also one that is going on. */
export function olvidarImagen(): void {
  const { imagen, leyendo } = estadoDelEscaneo;
  leyendo?.abort();
  if (imagen) URL.revokeObjectURL(imagen.vista);
  ultimo = undefined;
  for (const dato of ['imagen', 'leyendo', 'lectura'] as const) delete estadoDelEscaneo[dato];
}

/** Checks a picture that was chosen, dropped or pasted, and takes it. Tells whether there is a new one. */
export async function ponerImagen(elegido?: File | null): Promise<boolean> {
  if (!elegido?.type.startsWith('image/')) {
    void advertir('Archivo no válido', 'Por favor selecciona un archivo de imagen (JPG, PNG o WebP).');
    return false;
  }
  ultimo = elegido;
  const archivo = await aligerar(elegido);
  if (elegido !== ultimo) return false;
  if (archivo.size > MAXIMO) {
    void advertir('Imagen muy pesada', 'El tamaño de la imagen no debe superar los 10MB.');
    return false;
  }
  try {
    const imagenBase64 = await comoDataUrl(archivo);
    if (elegido !== ultimo) return false;
    olvidarImagen();
    const { name, size } = archivo;
    estadoDelEscaneo.imagen = {
      imagenBase64,
      vista: URL.createObjectURL(archivo),
      nombre: name || 'horario_capturado.jpg',
      tamano: `${(size / 1024).toFixed(1)} KB`,
    };
    return true;
  } catch (error) {
    void advertir('Archivo no válido', mensajeDe(error));
    return false;
  }
}

interface Acciones {
  alElegir: (archivo?: File) => unknown;
  cambiar: () => unknown;
}

const zona = ({ alElegir }: Acciones) => html`
  <div class="tesmor-drop">
    ${icono('photo_camera')}<span>Elige una foto o captura de tu horario, arrástrala aquí o pégala.</span>
    <input id="imagen-horario" type="file" accept="image/*" aria-label="Imagen de tu horario" @change=${() => {
      const elegida = campoPorId('imagen-horario');
      const [archivo] = elegida.files ?? [];
      elegida.value = '';
      if (archivo) alElegir(archivo);
    }}>
  </div>`;

/** Draws the place to drop a picture, then the picture itself. */
export function vistaDeImagen(acciones: Acciones) {
  const { imagen, leyendo } = estadoDelEscaneo;
  if (!imagen) return zona(acciones);
  return html`
    <figure class="grid justify-items-center gap-3">
      <img src=${imagen.vista} alt="Tu horario" class="max-h-[50dvh] rounded-control">
      <figcaption class="text-sm wrap-anywhere">${imagen.nombre} · ${imagen.tamano}</figcaption>
      <button type="button" class="tesmor-btn" @click=${acciones.cambiar}>Cambiar imagen</button>
    </figure>
    ${
      leyendo &&
      html`<p class="tesmor-notice mt-4" role="status">${icono('hourglass_top')}
        <span class="grow">La IA está leyendo tu horario. Puede tardar un minuto.</span></p>`
    }`;
}
