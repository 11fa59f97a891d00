import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';

export default paginaAlumno({
  path: '/alumnos/incidencias.html',
  title: 'Convivencia e incidencias — Tesmor',
  scripts: ['/js/alumno/incidencias.js'],
  contenido: html`${encabezado({
    titulo: 'Expediente de convivencia escolar',
    insignia: { texto: 'Convivencia y EWS' },
    texto: 'Monitorea y da seguimiento a tus incidencias y observaciones reportadas por el cuerpo docente.',
    volver: AL_INICIO,
  })}
<div id="incidencias" class="grid gap-4"></div>`,
});
