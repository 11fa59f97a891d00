import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { encabezado, registro } from '../maquetas/piezas';

interface Beneficio {
  titulo: string;
  texto: string;
  imagen: Markup;
}

/** A recording of the real screens, without sound. All begin with the same picture. */
const video = (nombre: string, contenido: string) => html`
<video muted playsinline preload="none" width="360" height="640" poster="/video/lista.webp" aria-label="${contenido}"><source src="/video/${nombre}.webm" type="video/webm"><source src="/video/${nombre}.mp4" type="video/mp4"></video>`;

const avisos = html`
<div class="maqueta-pantalla" aria-hidden="true">
${encabezado('Notificaciones', 'María José, hoy')}
${registro([
  { clave: '06:47', titulo: 'Entrada al plantel' },
  { clave: '09:42', titulo: 'Calificación publicada', detalle: 'Matemáticas III: 9.5' },
  { clave: '11:30', titulo: 'Mensaje de su tutora', detalle: 'Gracias por venir ayer' },
  { clave: '12:10', titulo: 'Junta de familias', detalle: 'Jueves, 18:00' },
  { clave: '13:00', titulo: 'Pago registrado', detalle: 'Colegiatura de octubre' },
  { clave: '14:03', titulo: 'Salida del plantel' },
  { clave: '16:20', titulo: 'Aviso de Dirección', detalle: 'Mañana salen a las 13:00' },
])}
</div>`;

const BENEFICIOS: Beneficio[] = [
  {
    titulo: 'Pasar lista cabe en el cambio de clase',
    texto:
      'El docente ve quién ya entró al plantel y marca a los demás con un toque. Cada marca se guarda sola y dice dónde quedó guardada.',
    imagen: video('pase-de-lista', 'Un docente pasa lista en su celular'),
  },
  {
    titulo: 'Sin señal no se pierde nada',
    texto:
      'En el salón del fondo también se pasa lista. Las marcas esperan en el celular y llegan a la escuela en orden cuando vuelve la conexión.',
    imagen: video('sin-conexion', 'Un docente pasa lista sin conexión y las marcas se envían al volver la red'),
  },
  {
    titulo: 'La familia sabe que llegó',
    texto:
      'La entrada y la salida del plantel llegan como aviso al celular de la madre, el padre o el tutor, junto con calificaciones y circulares.',
    imagen: avisos,
  },
];

export const beneficios = html`
<section class="sitio-renglon sitio-seccion" aria-label="En el día a día">
<div class="benefits-slider">
<div class="slides">${BENEFICIOS.map(
  ({ titulo, texto, imagen }, i) => html`
<article class="slide${i === 0 && ' active'}"><div><h2>${titulo}</h2><p class="mt-4 text-lg">${texto}</p></div><div class="video-shape">${imagen}</div></article>`,
)}</div>
<div class="controles"><button type="button" id="sliderPrev" class="tesmor-btn is-icon" aria-label="Anterior">${icono('chevron_left')}</button>${BENEFICIOS.map(
  ({ titulo }, i) =>
    html`<button type="button" class="dot${i === 0 && ' active'}" data-slide="${i}" aria-label="${titulo}" aria-pressed="${String(i === 0)}"></button>`,
)}<button type="button" id="sliderNext" class="tesmor-btn is-icon" aria-label="Siguiente">${icono('chevron_right')}</button><span class="avance"><span id="sliderProgress"></span></span></div>
</div>
</section>`;
