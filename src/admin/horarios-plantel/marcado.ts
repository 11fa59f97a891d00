import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { tarjetaDeAjuste } from '../comun/horarios/ajuste/marcado';
import { AJUSTES } from '../comun/horarios/ajuste/palabras';
import { DE_LUNES_A_VIERNES, DIAS } from '../comun/horarios/dias';
import { dialogoDeImportacion } from '../comun/horarios/importar/marcado';
import { campoDia, campoHora, casillasDeDias, paginaDeHorarios, panelDeDetalle } from '../comun/horarios/marcado';
import { AL_PANEL } from '../comun/pagina';

const cabeza = encabezado({
  sobre: 'Horarios institucionales',
  titulo: 'Horarios del plantel',
  texto: 'Configuración de puertas, turnos matutino/vespertino y sincronización de accesos',
  volver: AL_PANEL,
  acciones: [
    { id: 'digitalizar', icono: 'wand_stars', texto: 'Digitalizar con IA' },
    { id: 'agregar', icono: 'add', texto: 'Agregar horario', principal: true },
  ],
});

const clase = (nombre: string, etiqueta: string, catalogo: string) =>
  campo({
    id: `editor-${nombre}`,
    nombre,
    etiqueta,
    ancho: 'tercio',
    opciones: [['', `${etiqueta}...`]],
    atributos: html`required data-catalogo="${catalogo}"`,
  });

const editor = fichaLateral({
  id: 'editor',
  titulo: 'Agregar nuevo Horario',
  guardar: 'Guardar',
  campos: [
    html`<div class="tesmor-section"><div>${[
      clase('idGrado', 'Grado', 'grados'),
      clase('idGrupo', 'Grupo', 'grupos'),
      clase('idTurno', 'Turno', 'turnos'),
      casillasDeDias('editor-dias', 'Días aplicables *', [
        ['Lun-Vie', DE_LUNES_A_VIERNES],
        ['Todos', DIAS],
      ]),
      html`<div id="editor-un-dia" class="hidden">${campoDia('editor-dia', 'Día')}</div>`,
      campoHora('editor-entrada', 'entrada', 'Hora entrada *', { valor: '07:00' }),
      campoHora('editor-salida', 'salida', 'Hora salida *', { valor: '14:00' }),
      campoHora('editor-tolerancia', 'tolerancia', 'Tolerancia (opcional)', { ayuda: 'Por defecto: Entrada + 15 min' }),
      campoHora('editor-limite', 'limite', 'Hora límite (opcional)', { ayuda: 'Por defecto: Entrada + 30 min' }),
    ]}</div></div>`,
  ],
});

export const pantalla = html`
${cabeza}
${paginaDeHorarios({
  franja: {
    sobre: 'Operatividad institucional',
    titulo: 'Jornada escolar y control de torniquetes',
    texto: 'Monitoreo activo de turnos, ventanas de tolerancia y ajustes temporales de acceso',
    cifra: { valor: 'Activo', detalle: 'Puertas sincronizadas' },
  },
  proximos: ['proximas-salidas', 'Próximas salidas del día'],
  ajuste: tarjetaDeAjuste(AJUSTES.plantel),
  cabeza: html`<header class="-mb-2 flex flex-wrap items-center justify-between gap-2 px-4 pt-3"><h2 id="horarios-titulo" class="text-lg">Listado de horarios del plantel</h2><button type="button" id="digitalizar-lista" class="tesmor-btn is-quiet narrow:hidden">${icono('wand_stars')}Digitalizar con IA</button></header>`,
  filtros: [
    ['idGrado', 'Todos los grados', 'grados'],
    ['idGrupo', 'Todos los grupos', 'grupos'],
    ['idTurno', 'Todos los turnos', 'turnos'],
  ],
})}
${editor}
${panelDeDetalle('modal-detalle-plantel', 'Jornada institucional', 'Detalles del horario del plantel', 'Editar horario')}
${dialogoDeImportacion('modal-ia-horarios-plantel', {
  sobre: 'Motor de inteligencia artificial Tesmor',
  titulo: 'Digitalización de horarios con IA (plantel)',
  texto:
    'Sube tu archivo de jornadas escolares en formato Excel, PDF o fotografía. La IA detectará las jornadas y las previsualizará para tu autorización.',
})}`;
