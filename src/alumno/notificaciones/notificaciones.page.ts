import { buzon } from '../../pages/buzon';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';

const CATEGORIAS = {
  asistencias: 'Asistencias',
  materias: 'Materias',
  justificaciones: 'Justificaciones',
  direccion: 'Dirección',
};

export default paginaAlumno({
  path: '/alumnos/notificaciones.html',
  title: 'Tesmor - Buzón de notificaciones',
  scripts: ['/js/alumno/notificaciones.js'],
  contenido: html`${encabezado({
    titulo: 'Buzón de notificaciones',
    texto: 'Avisos docentes, incidencias de asistencia, estatus de justificaciones y comunicados oficiales.',
    volver: AL_INICIO,
    insignia: { texto: '— no leídas', id: 'unread-counter-badge' },
  })}${buzon(
    CATEGORIAS,
    'No tienes alertas ni avisos pendientes en esta categoría. Te informaremos puntualmente cuando haya novedades escolares.',
  )}`,
});
