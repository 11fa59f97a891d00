import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { tarjetaDeAjuste } from '../comun/horarios/ajuste/marcado';
import { paginaDeHorarios, panelDeDetalle } from '../comun/horarios/marcado';
import { AL_PANEL } from '../comun/pagina';
import { AJUSTE } from './ajuste';
import { editor } from './editor/marcado';

const cabeza = encabezado({
  sobre: 'Matriz horaria y lectiva',
  titulo: 'Horarios de clases',
  texto: 'Planificación de carga lectiva, auditoría de colisiones y ajuste temporal en tiempo real',
  volver: AL_PANEL,
  acciones: [{ id: 'programar', icono: 'add', texto: 'Programar clase', principal: true }],
});

export const pantalla = html`
${cabeza}
${paginaDeHorarios({
  franja: {
    sobre: 'Monitoreo de parrilla académica',
    titulo: 'Sincronización lectiva y control de cruces',
    texto: 'Supervisión en tiempo real de sesiones activas, colisiones de aula y carga docente',
    cifra: html`<strong id="stat-colisiones-count" class="block text-lg text-ink">--</strong><span id="stat-colisiones-texto">Total conflictos</span>`,
  },
  proximos: ['proximas-clases-container', 'Próximas clases por terminar'],
  ajuste: tarjetaDeAjuste(AJUSTE),
  cabeza: html`<header class="px-4 pt-3"><h2 id="horarios-titulo" class="text-lg">Horarios de clases</h2></header>`,
  filtros: [
    ['idGrado', 'Todos los grados', 'grados'],
    ['idMateria', 'Todas las materias'],
    ['idProfesor', 'Todos los profesores'],
  ],
})}
${editor}
${panelDeDetalle('modal-detalle-clase', 'Detalles completos de programación', 'Detalles del horario de clase', 'Editar clase')}`;
