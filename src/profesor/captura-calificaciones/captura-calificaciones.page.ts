import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { AL_INICIO } from '../comun/direcciones';
import { paginaProfesor } from '../comun/pagina';
import { cajonDeCalificaciones, editorDeActividad, vistaActividades } from './actividades/marcado';
import { clases } from './clases/marcado';
import { editorDeCriterio, editorDeTipo, panelCriterios, vistaCriterios, vistaTipos } from './criterios/marcado';
import { dialogoImportar } from './importar/marcado';
import { minicurso } from './minicurso/marcado';
import { capturaRapida, cifrasDelGrupo } from './rapida/marcado';
import { acta, vistaSabana } from './sabana/marcado';
import { vistas } from './vistas/marcado';

export default paginaProfesor({
  path: '/profesor/captura-calificaciones.html',
  title: 'Tesmor - Calificaciones',
  scripts: ['/js/profesor/captura-calificaciones.js'],
  styles: ['/css/profesor/captura-calificaciones.css'],
  pideAncho: true,
  contenido: html`
${encabezado({
  titulo: 'Centro de evaluación y calificaciones',
  sobre: html`<span class="narrow:hidden">Portal docente • Ciclo escolar activo</span> <strong id="parcial-en-captura" class="inline-block min-h-5 text-sm text-ink"></strong>`,
  texto: 'Captura notas parciales oficiales, administra tareas y publica directamente en las boletas de los alumnos.',
  volver: AL_INICIO,
  insignia: { id: 'estado-publicacion', texto: 'Borrador / pendiente de publicar', tono: 'warn' },
  acciones: [
    {
      id: 'btn-criterios',
      texto: 'Criterios (ponderación)',
      icono: 'pie_chart',
      ayuda: 'Configurar porcentajes y ponderación',
    },
    { id: 'btn-minicurso', texto: 'Minicurso guiado', icono: 'school', ayuda: 'Abrir minicurso guiado del módulo' },
  ],
})}
${clases}
${cifrasDelGrupo}
${vistas([
  {
    vista: 'rapida',
    texto: 'Calificación rápida de parcial',
    insignia: { texto: 'Principal' },
    contenido: capturaRapida,
  },
  {
    vista: 'actividades',
    texto: 'Desglose de actividades',
    insignia: { texto: '0', id: 'cuenta-actividades' },
    contenido: vistaActividades,
  },
  { vista: 'sabana', texto: 'Sábana y actas oficiales', contenido: vistaSabana },
  {
    vista: 'criterios',
    texto: 'Criterios de evaluación',
    insignia: { texto: '0%', id: 'total-ponderacion' },
    contenido: vistaCriterios,
  },
  { vista: 'tipos-actividad', texto: 'Tipos de actividad', contenido: vistaTipos },
])}
${acta}
${panelCriterios}
${cajonDeCalificaciones}
${editorDeActividad}
${editorDeCriterio}
${editorDeTipo}
${minicurso}
${dialogoImportar}`,
});
