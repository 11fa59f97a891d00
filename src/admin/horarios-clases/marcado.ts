import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { filaDePestanas, panelesDePestanas } from '../../pages/pestanas';
import { tarjetaDeAjuste } from '../comun/horarios/ajuste/marcado';
import { AJUSTES } from '../comun/horarios/ajuste/palabras';
import { dialogoDeImportacion } from '../comun/horarios/importar/marcado';
import { paginaDeHorarios, panelDeDetalle } from '../comun/horarios/marcado';
import { AL_PANEL } from '../comun/pagina';
import { asistente } from './asistente/marcado';
import { auditoria } from './colisiones/marcado';
import { editor } from './editor/marcado';
import { parrilla } from './parrilla/marcado';

const cabeza = encabezado({
  sobre: 'Matriz horaria y lectiva',
  titulo: 'Horarios de clases',
  texto: 'Planificación de carga lectiva, auditoría de colisiones y ajuste temporal en tiempo real',
  volver: AL_PANEL,
  acciones: [
    {
      id: 'auditar',
      icono: 'fact_check',
      texto: 'Auditoría de colisiones',
      ayuda: 'Detectar colisiones de docentes, aulas o grupos',
    },
    {
      id: 'asistente',
      icono: 'edit_calendar',
      texto: 'Asistente semanal',
      ayuda: 'Inyectar cuadrícula semanal por docente de forma asistida',
    },
    { id: 'digitalizar', icono: 'wand_stars', texto: 'Digitalizar con IA' },
    { id: 'programar', icono: 'add', texto: 'Programar clase', principal: true },
  ],
});

const LISTA = { id: 'vista-lista', idBoton: 'ver-lista', texto: 'Lista' };
const PARRILLA = { id: 'vista-parrilla', idBoton: 'ver-parrilla', texto: 'Parrilla semanal', contenido: parrilla };

export const pantalla = html`
${cabeza}
${paginaDeHorarios({
  franja: {
    sobre: 'Monitoreo de parrilla académica',
    titulo: 'Sincronización lectiva y control de cruces',
    texto: 'Supervisión en tiempo real de sesiones activas, colisiones de aula y carga docente',
    cifra: {
      id: 'stat-colisiones-count',
      valor: '--',
      idDetalle: 'stat-colisiones-texto',
      detalle: 'Total conflictos',
    },
  },
  proximos: ['proximas-clases-container', 'Próximas clases por terminar'],
  ajuste: tarjetaDeAjuste(AJUSTES.clase),
  cabeza: html`<header class="flex flex-wrap items-center justify-between gap-2 px-4 pt-3"><h2 id="horarios-titulo" class="text-lg">Horarios de clases</h2>${filaDePestanas('Vista del horario', [LISTA, PARRILLA])}</header>`,
  enVista: (contenido) => panelesDePestanas([{ ...LISTA, contenido }, PARRILLA]),
  filtros: [
    ['idGrado', 'Todos los grados', 'grados'],
    ['idMateria', 'Todas las materias'],
    ['idProfesor', 'Todos los profesores'],
  ],
})}
${editor}
${panelDeDetalle('modal-detalle-clase', 'Detalles completos de programación', 'Detalles del horario de clase', 'Editar clase')}
${auditoria}
${asistente}
${dialogoDeImportacion('modal-ia-horarios-clases', {
  sobre: 'Motor de inteligencia artificial TESMOR',
  titulo: 'Digitalización de horarios con IA',
  texto:
    'Sube tu rol de clases en formato Excel, PDF o fotografía. La IA interpretará la matriz semanal y validará cada fila antes de solicitar tu autorización. Si el archivo no dice de qué grupo es, escríbelo en su nombre: «Horario 3A matutino».',
})}`;
