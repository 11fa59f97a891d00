/*
 * Makes the page that tells visitors what is kept on their device, why and for how long. The rows
 * of the table come from one list, and documentoLegal turns the sections into a whole page with
 * index and frame. The video platform's name comes from the settings through PLATAFORMA_DE_VIDEOS,
 * so the text follows a change there.
 */
import { html } from '../../../pages/html';
import { porCompletar } from '../../../pages/por-completar';
import { documentoLegal, PLATAFORMA_DE_VIDEOS } from './documento';

/**
 * Each row follows the order of the table's columns. The map below takes the texts by position, so
 * swapped ones would land under the wrong heading without a type error.
 */
const GUARDADO = [
  ['Cookies de sesión', 'Dicen al servidor que eres tú', 'Hasta que cierras sesión'],
  ['Cookie de sesión asistida', 'Avisa que el personal te ayuda desde tu portal', 'Mientras dura la ayuda'],
  ['Sesión y perfil', 'Abren tu portal sin volver a pedir la contraseña', 'Hasta que cierras sesión'],
  ['Institución elegida', 'Te lleva a tu escuela la próxima vez', 'Hasta que eliges otra'],
  ['Identificador del equipo', 'Distingue un equipo conocido de uno nuevo', 'Hasta que borras los datos del navegador'],
  ['Últimas consultas', 'Muestran tus datos cuando no hay conexión', 'Se reemplazan con cada consulta'],
  ['Capturas por enviar', 'Esperan a que vuelva la conexión', 'Hasta que se envían'],
  ['Exámenes y escritos del curso', 'Te dejan seguir donde ibas', 'Hasta que borras los datos del navegador'],
  ['Páginas del portal', 'Abren más rápido, también sin conexión', 'Hasta la siguiente versión'],
] as const;

/**
 * The data-label texts repeat the column headings, so a renamed heading has to be changed in both
 * places. The sentence on signing out also stands in the privacy page.
 */
export default documentoLegal({
  path: '/cookies.html',
  titulo: 'Cookies',
  resumen:
    'Tesmor guarda en tu equipo solo lo que necesita para funcionar. No usa cookies de publicidad ni de seguimiento.',
  secciones: [
    [
      'Qué se guarda y hasta cuándo',
      html`
<div class="tesmor-room mt-2"><table class="tesmor-table">
<thead><tr><th scope="col">Qué</th><th scope="col">Para qué</th><th scope="col">Hasta cuándo</th></tr></thead>
<tbody>${GUARDADO.map(([que, para, hasta]) => html`<tr><td class="col-span-full"><strong>${que}</strong></td><td data-label="Para qué">${para}</td><td data-label="Hasta cuándo">${hasta}</td></tr>`)}</tbody>
</table></div>`,
    ],
    [
      'Cookies de otros',
      html`<p>La página de pago en línea carga el formulario de Stripe, que puede usar sus propias cookies para prevenir fraudes. Las páginas que recomiendan videos a los alumnos cargan sus imágenes de ${PLATAFORMA_DE_VIDEOS}. Los portales no cargan nada más de terceros.</p>`,
    ],
    [
      'Cómo borrarlas',
      html`<p>Al cerrar sesión se borran tu sesión y tu perfil. Lo demás se borra desde los ajustes de tu navegador, en los datos del sitio. Antes de hacerlo, revisa que no tengas capturas por enviar: también se borrarían.</p>`,
    ],
    ['Dudas', html`<p>${porCompletar('correo de contacto del responsable')}</p>`],
  ],
});
