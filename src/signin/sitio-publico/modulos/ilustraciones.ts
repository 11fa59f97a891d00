import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { encabezado, etiqueta, registro } from '../maquetas/piezas';

/** Pictures of the modules; that of the portals is a phone, and stands elsewhere. */
const ILUSTRACIONES: Record<string, Markup> = {
  asistencia: html`${encabezado('Entradas al plantel', 'En vivo', etiqueta('412 presentes', 'ok'))}
${registro([
  { clave: '06:47', titulo: 'AGUILAR REYES MARÍA JOSÉ', detalle: 'Código QR', marca: icono('qr_code_2') },
  { clave: '06:49', titulo: 'ROBLES ANAYA IKER', detalle: 'Huella', marca: icono('fingerprint') },
  { clave: '06:52', titulo: 'VEGA SOTO DANNA PAOLA', detalle: 'Prefectura, a mano', marca: icono('edit') },
  { clave: '06:52', titulo: 'Aviso enviado a 3 familias', marca: icono('notifications') },
])}`,
  calificaciones: html`${encabezado('Matemáticas III · 3 B', 'Segundo periodo', etiqueta('Promedio 8.0', 'info'))}
${registro([
  { clave: 1, titulo: 'AGUILAR REYES MARÍA JOSÉ', detalle: 'Examen 9.2 · Proyecto 9.5', marca: '9.4' },
  { clave: 2, titulo: 'BAUTISTA LUNA KEVIN ALEXIS', detalle: 'Examen 6.4 · Proyecto 5.8', marca: '6.1' },
  { clave: 3, titulo: 'CASTILLO HERRERA RENATA', detalle: 'Examen 8.5 · Proyecto 9.0', marca: '8.8' },
  { clave: icono('description'), titulo: 'Acta del grupo', detalle: 'Lista para imprimir' },
])}`,
  cobranza: html`${encabezado('Corte de caja', 'Martes, 13 de octubre', etiqueta('Cuadra', 'ok'))}
${registro([
  { clave: '1041', titulo: 'Colegiatura de octubre', detalle: 'AGUILAR REYES MARÍA JOSÉ', marca: '$1,850.00' },
  { clave: '1042', titulo: 'Inscripción', detalle: 'ROBLES ANAYA IKER', marca: '$2,400.00' },
  { clave: '1043', titulo: 'Credencial', detalle: 'VEGA SOTO DANNA PAOLA', marca: '$120.00' },
  { clave: '', titulo: 'Total', marca: '$4,370.00' },
])}`,
  seguridad: html`${encabezado('Quién entra, y a qué', 'Antes de mostrar un dato')}
${registro([
  { clave: icono('lock'), titulo: 'Conexión cifrada', detalle: 'Entre cada equipo y el servidor' },
  { clave: icono('fingerprint'), titulo: 'Huella, rostro o PIN', detalle: 'Para confirmar quién es' },
  { clave: icono('mail'), titulo: 'Código por correo', detalle: 'En equipos nuevos' },
  { clave: icono('qr_code_2'), titulo: 'Credencial que cambia', detalle: 'Una foto de ella no sirve' },
])}`,
  movil: html`${encabezado('En el celular', 'Martes, 13 de octubre')}
${registro([
  { clave: icono('notifications'), titulo: 'María José entró al plantel', detalle: '06:47' },
  { clave: icono('qr_code_scanner'), titulo: 'Asistencia a clase registrada', detalle: '09:41' },
  { clave: icono('cloud_off'), titulo: 'Sin conexión: 28 marcas guardadas', detalle: '11:02' },
  { clave: icono('cloud_done'), titulo: 'Conexión de vuelta: todo enviado', detalle: '11:20' },
])}`,
};

export const ilustraciones = Object.entries(ILUSTRACIONES).map(
  ([clave, contenido]) => html`
<div class="fm-screen tesmor-card overflow-hidden" data-screen="${clave}">${contenido}</div>`,
);
