import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { paginaAlumno } from '../comun/pagina';

export default paginaAlumno({
  path: '/alumnos/incidencias.html',
  title: 'Convivencia e incidencias — Tesmor',
  scripts: ['/js/alumno/incidencias.js'],
  contenido: html`${encabezado({
    titulo: 'Expediente de convivencia escolar',
    insignia: { texto: 'Convivencia y EWS' },
    texto: 'Monitorea y da seguimiento a tus incidencias y observaciones reportadas por el cuerpo docente.',
    volver: { href: '/alumnos/dashboard.html', ayuda: 'Volver al dashboard del alumno' },
  })}
<div id="incidencias" class="grid gap-4"></div>`,
});
