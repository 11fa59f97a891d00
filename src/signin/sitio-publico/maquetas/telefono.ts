// Draws a screen for each tab of the portals' phones.
import encodeQR from 'qr';
import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { asistenciaPorGrupo, barras, cifras, encabezado, etiqueta, oscuro, registro } from './piezas';

/**
 * Draws a real QR code of the text as a single SVG path, which stays sharp at any size. The text
 * becomes a grid of cells, the dark cells become path commands, and the grid's size becomes the
 * view box.
 */
const codigo = (texto: string): Markup => {
  // With 'raw' the library returns rows of booleans, true for a dark cell, instead of an image.
  // The border of one light cell on each side is part of those rows, so the path below needs no
  // offset of its own.
  const cuadros = encodeQR(texto, 'raw', { border: 1 });
  // A row's index is y and a cell's is x. A dark cell at x 3, y 2 gives M3 2h1v1h-1z, a closed
  // square one unit wide; a light one gives an empty array, which flatMap drops. Swapping x and y
  // would mirror the code along its diagonal.
  const trazo = cuadros.flatMap((fila, y) => fila.flatMap((lleno, x) => (lleno ? `M${x} ${y}h1v1h-1z` : []))).join('');
  // The grid is square, so its number of rows serves as both width and height. One unit of the
  // view box is one cell, which is what makes the unit squares of the path fit.
  return html`<svg class="maqueta-qr" viewBox="0 0 ${cuadros.length} ${cuadros.length}" aria-hidden="true"><path d="${trazo}"/></svg>`;
};

/**
 * The state goes into data-estado and the letter is what people see, so the caller has to pass a
 * matching pair, as PRESENTE with P.
 */
const marca = (estado: string, letra: string) =>
  html`<span class="tesmor-mark" data-estado="${estado}">${letra}</span>`;

/**
 * Keyed by the id of a screen: explorador writes the key into data-portal-screen, and verPantalla
 * shows the one that equals the chosen id, so a key renamed here must be renamed in portales too.
 * Some figures depend on one another. Ciencias at 4.3/5 is 86 percent, the grades 9.4, 6.1, 8.8
 * and 7.5 average 7.95, shown as 8.0, and the entry at 06:47 appears to the student, in the
 * tutor's summary and in the notices. Change them together.
 */
export const PANTALLAS: Record<string, Markup> = {
  'alumno-dashboard': html`
${oscuro('Próxima clase', 'Matemáticas III', 'Aula 12 · 09:40 - 10:30')}
${cifras([
  ['96%', 'Asistencia'],
  ['8.9', 'Promedio'],
])}
${registro([
  { clave: '06:47', titulo: 'Entraste al plantel' },
  { clave: '11:00', titulo: 'Química II', detalle: 'Entrega de la práctica 4' },
])}`,

  'alumno-orientacion': html`
${encabezado('Orientación vocacional', 'Tu perfil según la encuesta')}
${barras([
  ['Ciencias', 86, '4.3/5'],
  ['Salud', 64, '3.2/5'],
  ['Artes', 42, '2.1/5'],
])}
<p class="maqueta-nota">${icono('explore')}Tu área principal es: Ciencias</p>`,

  'alumno-qr': html`
${encabezado('Credencial digital', 'El código cambia cada 5 segundos')}
${codigo('Tesmor: credencial de ejemplo')}
<p class="text-center"><strong>MARÍA JOSÉ AGUILAR REYES</strong><small>3 B · Matutino</small></p>`,

  'alumno-tecnicas': html`
${encabezado('Técnicas de estudio', 'Elige una para hoy')}
${registro([
  { clave: icono('timer'), titulo: 'Bloques de 25 minutos', detalle: 'Con 5 de descanso' },
  { clave: icono('history'), titulo: 'Repaso espaciado', detalle: 'Hoy, mañana y en una semana' },
  { clave: icono('forum'), titulo: 'Explícalo con tus palabras', detalle: 'A alguien de tu grupo' },
])}`,

  'profesor-dashboard': html`
${oscuro('En curso', 'Matemáticas III', '3 B · Aula 12 · 19 de 28 presentes')}
${registro([
  { clave: '07:00', titulo: '3 A', marca: etiqueta('Registrada', 'ok') },
  { clave: '09:40', titulo: '3 B', marca: etiqueta('En curso', 'info') },
  { clave: '11:00', titulo: '5 A' },
  { clave: '12:40', titulo: '5 B' },
])}`,

  'profesor-asistencia': html`
${encabezado('Pase de lista', '3 B · 09:40', etiqueta('Guardado', 'ok'))}
${registro([
  { clave: 1, titulo: 'Aguilar María José', detalle: 'En el plantel', marca: marca('PRESENTE', 'P') },
  { clave: 2, titulo: 'Bautista Kevin', detalle: 'No entró hoy', marca: marca('AUSENTE', 'A') },
  { clave: 3, titulo: 'Castillo Renata', detalle: 'En el plantel', marca: marca('PRESENTE', 'P') },
  { clave: 4, titulo: 'Chávez Leonardo', detalle: 'En el plantel', marca: marca('RETARDO', 'R') },
])}`,

  'profesor-calificaciones': html`
${encabezado('Segundo periodo', 'Promedio del grupo: 8.0')}
${registro([
  { clave: 1, titulo: 'Aguilar María José', marca: '9.4' },
  { clave: 2, titulo: 'Bautista Kevin', marca: '6.1' },
  { clave: 3, titulo: 'Castillo Renata', marca: '8.8' },
  { clave: 4, titulo: 'Chávez Leonardo', marca: '7.5' },
])}`,

  'tutor-dashboard': html`
${oscuro('Hoy en el plantel', 'Entrada: 06:47', 'María José · 3 B')}
${cifras([
  ['96%', 'Este mes'],
  ['1', 'Retardos'],
])}
${registro([
  { clave: '12 oct', titulo: 'Asistencia', detalle: '06:52 — 14:03' },
  { clave: '9 oct', titulo: 'Retardo', detalle: '07:14 — 14:01' },
])}`,

  'tutor-pagos': html`
${encabezado('Estado de cuenta', 'Por pagar: $1,850.00')}
${registro([
  { clave: 'ago', titulo: '$2,400.00', detalle: 'Inscripción', marca: etiqueta('Pagado', 'ok') },
  { clave: 'sep', titulo: '$1,850.00', detalle: 'Colegiatura', marca: etiqueta('Pagado', 'ok') },
  { clave: 'oct', titulo: '$1,850.00', detalle: 'Colegiatura', marca: etiqueta('Pendiente', 'warn') },
])}`,

  'tutor-notificaciones': html`
${encabezado('Avisos', 'Hoy')}
${registro([
  { clave: '06:47', titulo: 'Entrada al plantel' },
  { clave: '09:42', titulo: 'Calificación publicada', detalle: 'Matemáticas III: 9.5' },
  { clave: '12:10', titulo: 'Junta de familias', detalle: 'Jueves, 18:00' },
  { clave: '14:03', titulo: 'Salida del plantel' },
])}`,

  'admin-dashboard': html`
${encabezado('El plantel hoy', 'Martes, 13 de octubre')}
${cifras([
  ['412', 'Presentes'],
  ['23', 'Faltas'],
])}
${registro([
  { clave: icono('warning'), titulo: '4 alumnos en riesgo', detalle: 'Alerta temprana' },
  { clave: icono('payments'), titulo: '$38,250.00', detalle: 'Cobrado hoy' },
])}`,

  'admin-alumnos': html`
${encabezado('Alumnos', '444 activos')}
<p class="maqueta-nota">${icono('search')}Buscar por nombre o control</p>
${registro([
  { clave: '1 A', titulo: 'Vega Soto Danna', detalle: '260114' },
  { clave: '2 B', titulo: 'Robles Anaya Iker', detalle: '250231' },
  { clave: '3 B', titulo: 'Aguilar María José', detalle: '240301' },
])}`,

  'admin-asistencia': html`
${encabezado('Asistencia por grupo', 'Hoy, 09:40')}
${asistenciaPorGrupo}`,
};
