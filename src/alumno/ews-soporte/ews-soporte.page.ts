import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';

export default paginaAlumno({
  path: '/alumnos/ews-soporte.html',
  title: 'Soporte académico EWS — Tesmor',
  scripts: ['/js/alumno/ews-soporte.js'],
  contenido: html`${encabezado({
    titulo: 'Centro de soporte académico (EWS)',
    insignia: { texto: 'Prevención y tutoría' },
    texto: 'Conoce tus indicadores globales de alerta temprana y accede a recursos para potenciar tu desempeño.',
    volver: AL_INICIO,
    acciones: [{ id: 'solicitar', texto: 'Solicitar apoyo o tutoría', icono: 'support_agent', principal: true }],
  })}
<div id="riesgo" class="grid gap-4" data-cargando="Calculando riesgo..."></div>`,
});
