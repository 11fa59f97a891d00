// Binds the page's controls. A new part of the screen adds its own to these tables.
import { html, render } from 'lit-html';
import { darPorLeido } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { cuandoHayaAlumnos, escucharLectorUsb } from './captura/escaner/lector-usb';
import { activarClaseAbierta } from './clase/activacion';
import { concluirEdicionClase, iniciarEdicionClase } from './clase/edicion';
import { seleccionarClase } from './clase/seleccion';
import { irAHoy, navegarSemana, seleccionarDia } from './dia/semana';
import { cambiar, type PrioridadOrden, state } from './estado';
import { filtrarAlumnos, limpiarBusqueda } from './filas/busqueda';
import { atenderToquesEnVano } from './filas/en-vano';
import { acomodarAlumnos } from './filas/lista';
import { seguirMano } from './filas/mano';
import { alternarModoCompacto, cambiarVistaPaseLista, mostrarVista } from './filas/vista';
import { herramienta } from './herramientas/traer';
import { volverAGuardar } from './marcas/guardado';
import { atenderMarcas, marcarAlumno, puedeMarcar } from './marcas/marcar';
import { marcarTodos } from './marcas/marcar-todos';
import { momentos } from './momentos';
import { recargar } from './recarga';
import { alternarSalida, prepararSalidas } from './salida-temporal/pulsaciones';
import { sesionAbierta } from './sesion';

const ponerOrden = (prioridad: PrioridadOrden | null) => {
  cambiar().prioridadOrdenEstado = state.prioridadOrdenEstado === prioridad ? null : prioridad;
  acomodarAlumnos();
};

const mostrarAjustes = herramienta('refrescarBadgesAjustesProximidad');
const abrirExpediente = herramienta('abrirExpediente360');

/** Gives an action for the class's students. While they are being loaded it only tells the teacher so. */
const conAlumnos = (hacer: () => unknown) => (): unknown =>
  sesionAbierta()?.listasEnCamino && !state.alumnos.length
    ? mostrarNotificacion('Los alumnos se están cargando', 'info', { texto: 'Inténtalo en un momento.' })
    : hacer();

/** What a button does, by its id. */
const AL_PULSAR: Record<string, () => unknown> = {
  'badge-orden-activo': () => ponerOrden(null),
  'btn-activar-clase': activarClaseAbierta,
  'btn-banner-ver-evasion': herramienta('abrirRadarEvasion'),
  'btn-cerrar-clase': herramienta('cerrarClaseAbierta'),
  'btn-concluir-edicion': concluirEdicionClase,
  'btn-copiloto-ia': conAlumnos(herramienta('abrirResumen')),
  'btn-descartar-banner-consecutiva': herramienta('descartarClaseAnterior'),
  'btn-editar-clase': iniciarEdicionClase,
  'btn-escanear-qr': conAlumnos(herramienta('abrirEscaner')),
  'btn-export-excel': conAlumnos(herramienta('exportarExcelPaseLista')),
  'btn-export-pdf': conAlumnos(herramienta('imprimirActa')),
  'btn-hoy': irAHoy,
  'btn-limpiar-busqueda': limpiarBusqueda,
  'btn-modo': alternarModoCompacto,
  'btn-next-week': () => navegarSemana(1),
  'btn-pase-voz': conAlumnos(herramienta('abrirPaseDeVoz')),
  'btn-prev-week': () => navegarSemana(-1),
  'btn-proyectar-qr-ajustes': herramienta('abrirProyectorQrAula'),
  'btn-recargar': recargar,
  'btn-actualizar-lista': recargar,
  'btn-sincronizar-clase-anterior': herramienta('copiarDeLaClaseAnterior'),
  'btn-smart-delta': conAlumnos(herramienta('cotejarConTorniquetes')),
  'btn-stat-ausentes': () => ponerOrden('AUSENTE'),
  'btn-stat-presentes': () => ponerOrden('PRESENTE'),
  'btn-stat-retardos': () => ponerOrden('RETARDO'),
  'btn-stat-sin-marcar': () => ponerOrden('SIN_MARCAR'),
  'btn-todos-ausentes': conAlumnos(() => marcarTodos('AUSENTE')),
  'btn-todos-presentes': conAlumnos(() => marcarTodos('PRESENTE')),
  'btn-vista-lista': () => cambiarVistaPaseLista('lista'),
  'btn-vista-mapa': () => cambiarVistaPaseLista('mapa'),
  'btn-ver-radar-evasion': herramienta('abrirRadarEvasion'),
  'fab-guardar': volverAGuardar,
  'toggle-notificar-faltas': herramienta('avisarATutores'),
};

type Accion = (idAlumnado: string, nombre: string) => unknown;

/** What the buttons of a student's row do, by class. His marks are in `marcas/marcar.ts`. */
const EN_LA_FILA: Record<string, Accion> = {
  'alumno-nombre': abrirExpediente,
  abrir: abrirExpediente,
  'btn-banio': (id) => puedeMarcar() && alternarSalida(id),
  'btn-bio-capture': herramienta('leerHuella'),
};

/** The options of a student's own menu, and what they do. */
const OPCIONES_DEL_ALUMNO: Record<string, [texto: string, accion: Accion]> = {
  JUSTIFICAR: ['Justificaciones', (id) => marcarAlumno(id, 'JUSTIFICADO')],
  HUERFANO: ['Marcar alumno huérfano', herramienta('retirarHuerfano')],
  AVISAR_PADRES: ['Aviso a padres', herramienta('avisarDeInasistencia')],
  BITACORA: ['Alimentar bitácora', herramienta('irABitacora')],
  RETARDO_PLANTEL: ['Marcar retardo en plantel', herramienta('regularizarEntrada')],
  NO_EN_AULA: ['Marcar no está en aula', herramienta('marcarNoEnAula')],
  CANALIZAR: ['Canalizar alumno', herramienta('abrirCanalizacion')],
  EXPEDIENTE: ['Ver expediente 360°', abrirExpediente],
};

/** Menus whose options do the same as a button. */
const MENUS: Record<string, Record<string, string>> = {
  'select-marcado-rapido': {
    AUSENTE: 'btn-todos-ausentes',
    COTEJO_TORNIQUETES: 'btn-smart-delta',
    PRESENTE: 'btn-todos-presentes',
  },
  'select-ajustes-herramientas': {
    COPILOTO_IA: 'btn-copiloto-ia',
    ESCANEAR_QR: 'btn-escanear-qr',
    EXPORT_EXCEL: 'btn-export-excel',
    EXPORT_PDF: 'btn-export-pdf',
    PASE_VOZ: 'btn-pase-voz',
    PROYECTAR_QR: 'btn-proyectar-qr-ajustes',
  },
};

/** Buttons in the settings panel that close it. */
const HERRAMIENTAS = [
  'btn-copiloto-ia',
  'btn-escanear-qr',
  'btn-export-excel',
  'btn-export-pdf',
  'btn-pase-voz',
  'btn-proyectar-qr-ajustes',
  'btn-smart-delta',
  'btn-todos-ausentes',
  'btn-ver-radar-evasion',
];

/** Gives what was chosen from a menu. What is around it gets the focus: the menu would take a code reader's letters for its own. */
function elegir(menu: HTMLSelectElement): string {
  const { value, parentElement: lugar } = menu;
  menu.value = '';
  lugar?.focus({ preventScroll: true });
  return value;
}

const cercano = ({ target }: Event, selector: string) =>
  target instanceof Element ? target.closest<HTMLElement>(selector) : null;

function alPulsarEnLista(evento: Event) {
  const { id = '', nombre = 'el alumno' } = cercano(evento, '.alumno-row')?.dataset ?? {};
  for (const [clase, accion] of Object.entries(EN_LA_FILA)) if (cercano(evento, `.${clase}`)) return accion(id, nombre);
}

/** Fills a student's own menu when somebody reaches for it. Sixty full menus would take a phone long to draw. */
function ofrecerOpciones(evento: Event) {
  const menu = cercano(evento, '.select-opciones-alumno');
  if (!menu) return;
  const opciones = Object.entries(OPCIONES_DEL_ALUMNO).map(
    ([valor, [texto]]) => html`<option value=${valor}>${texto}</option>`,
  );
  render(html`<option value="" hidden></option>${opciones}`, menu);
}

function alElegirEnLista(evento: Event) {
  const menu = cercano(evento, '.select-opciones-alumno');
  if (!(menu instanceof HTMLSelectElement)) return;
  const { id = '', nombre = 'el alumno' } = menu.dataset;
  OPCIONES_DEL_ALUMNO[elegir(menu)]?.[1](id, nombre);
}

function alPulsarEnMapa(evento: Event) {
  const id = cercano(evento, '.pupitre-card')?.dataset.id;
  if (id && !cercano(evento, '.pupitre-btn')) void abrirExpediente(id);
}

function prepararAjustes() {
  const boton = porId('btn-ajustes-menu');
  const panel = prepararPanel('modal-ajustes-pase-lista', () => {
    boton.ariaExpanded = 'false';
  });
  boton.addEventListener('click', () => {
    boton.ariaExpanded = 'true';
    panel.abrir();
    void mostrarAjustes();
  });
  for (const id of HERRAMIENTAS) porId(id).addEventListener('click', panel.cerrar);
}

export function conectarControles(): void {
  prepararAjustes();
  for (const [id, accion] of Object.entries(AL_PULSAR)) porId(id).addEventListener('click', () => void accion());
  for (const [id, opciones] of Object.entries(MENUS)) {
    const menu = porId(id, HTMLSelectElement);
    menu.addEventListener('change', () => {
      const boton = opciones[elegir(menu)];
      if (boton) void AL_PULSAR[boton]?.();
    });
  }
  const leer = cuandoHayaAlumnos(herramienta('leer'));
  escucharLectorUsb(porId('buscar-alumno', HTMLInputElement), (codigo) => {
    darPorLeido();
    leer(codigo);
  });
  prepararSalidas();
  seguirMano(porId('lista-alumnos'));
  atenderToquesEnVano(porId('lista-alumnos'));
  atenderMarcas();
  porId('lista-alumnos').addEventListener('click', alPulsarEnLista);
  for (const alcance of ['pointerdown', 'focusin']) porId('lista-alumnos').addEventListener(alcance, ofrecerOpciones);
  porId('lista-alumnos').addEventListener('change', alElegirEnLista);
  porId('mapa-aula-grid').addEventListener('click', alPulsarEnMapa);
  porId('buscar-alumno').addEventListener('input', filtrarAlumnos);
  momentos.seDibujaLaLista.escuchar(mostrarVista);
  porId('clases-container').addEventListener('click', (evento) => {
    const id = cercano(evento, '.clase-card')?.dataset.id;
    if (id) void seleccionarClase(id);
  });
  porId('week-days').addEventListener('click', (evento) => {
    const dia = cercano(evento, '.week-day')?.dataset.fecha;
    if (dia) void seleccionarDia(dia);
  });
}
