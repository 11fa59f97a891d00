import { buzon } from '../../pages/buzon';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { paginaTutor } from '../comun/pagina';

const CATEGORIAS = {
  asistencias: 'Asistencias',
  pagos: 'Pagos',
  materias: 'Materias',
  justificaciones: 'Justificaciones',
  direccion: 'Dirección',
};

export default paginaTutor({
  path: '/tutor/notificaciones.html',
  title: 'Tesmor - Buzón de notificaciones',
  scripts: ['/js/tutor/notificaciones.js'],
  contenido: html`${encabezado({
    titulo: 'Buzón de notificaciones',
    texto: 'Entradas y salidas, asistencia a clases, pagos y avisos del plantel.',
    insignia: { texto: '— no leídas', id: 'unread-counter-badge' },
  })}${buzon(CATEGORIAS, 'No hay avisos en esta categoría. Aquí verás lo que el plantel te comunique.')}`,
});
