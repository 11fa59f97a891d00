import { buzon } from '../../pages/buzon';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { AL_INICIO } from '../comun/direcciones';
import { paginaProfesor } from '../comun/pagina';
import { ETIQUETAS } from './origen';

export default paginaProfesor({
  path: '/profesor/notificaciones.html',
  title: 'Tesmor - Buzón de notificaciones',
  scripts: ['/js/profesor/notificaciones.js'],
  contenido: html`${encabezado({
    titulo: 'Buzón de notificaciones',
    texto: 'Clases, alumnos, tutores y dirección',
    volver: AL_INICIO,
    insignia: { texto: '— no leídas', id: 'unread-counter-badge' },
  })}${buzon(ETIQUETAS, 'No hay avisos en esta categoría.')}`,
});
