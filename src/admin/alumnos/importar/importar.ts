// A list's way: `archivo` opens the file, `lectura` finds its students and `clases` what it says of their classes. In
// `revision` somebody answers and corrects, and `envio` enrols them. Each uses only those before it.
import { aLoSumo } from '../../../runtime/a-lo-sumo';
import { recibirSoltados } from '../../../runtime/archivos-soltados';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { type Panel, prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, escribir, estaAbierto, porId } from '../../../runtime/elementos';
import { olvidarArchivo, revisarArchivo } from '../../../runtime/formulario/archivo';
import { cuidarAlCerrar } from '../../../runtime/formulario/cambios';
import { alVolverAVerla } from '../../../runtime/inicio/al-volver';
import { redibujar } from '../../../runtime/listas/cargar-en';
import { type Lista, prepararLista } from '../../../runtime/listas/lista';
import { ofrecerCatalogos } from '../../comun/catalogos';
import type { Clase, Fila, Informe } from '../../comun/datos/importacion';
import { leerArchivo, SinLista } from './archivo';
import { lasMismas } from './clases/pistas';
import { elegirFilas, inscribir, mostrarResultado } from './envio';
import { entregarPlantilla } from './plantilla';
import { conApartados, nombresDe, quiereApartados } from './revision/apartados';
import { corregirClase, cuidarGrupos, nombreDeClase } from './revision/clase-dada';
import { corregirCelda } from './revision/correccion';
import {
  analizar,
  enRevision,
  juzgarClases,
  nuevaRevision,
  pedirPlantel,
  renovarPlantel,
} from './revision/en-revision';
import { asignarATodos, repararTodos } from './revision/en-todos';
import { mostrarPreguntas, olvidarRespuestas, quitarPreguntas } from './revision/preguntas';
import { type CampoEditable, leFaltaClase, porEnviar, recontar } from './revision/revision';
import { mostrarEnvio, mostrarSalud, mostrarSinLeer } from './revision/salud';
import { columnasDeRevision } from './revision/tabla';

/**
 * Steps of the panel. These words are matched against the `data-paso` attributes in the markup, so
 * a new step needs its word there too.
 */
type Paso = 'archivo' | 'revision' | 'envio' | 'resultado';

const PANEL = 'import-modal';

let paso: Paso = 'archivo';

function irA(otro: Paso) {
  paso = otro;
  // `data-paso` may hold several steps parted by spaces: a part with "revision envio" stays
  // visible in both, and one that doesn't list the current step is hidden.
  for (const parte of porId(PANEL).querySelectorAll<HTMLElement>('[data-paso]'))
    parte.classList.toggle('hidden', !parte.dataset.paso?.split(' ').includes(paso));
}

/**
 * Starts afresh with an empty review at the first step. A reading still under way in
 * `abrirArchivo` notices the change because `enRevision()` no longer gives the object it began
 * with.
 */
function soltarArchivo() {
  nuevaRevision();
  quitarPreguntas();
  mostrarEnvio();
  irA('archivo');
}

/** Names what the file has and nobody needs: a column that tells the classes is used. */
function mostrarLoQueQueda() {
  const { sinLeer, usadas, apartados = [], lineas = [] } = enRevision();
  // Columns are compared by their title, so one that serves as a clue to the classes drops out of
  // what is shown as unread.
  const columnas = sinLeer.columnas.filter((titulo) => ![...usadas].some((una) => una.titulo === titulo));
  mostrarSinLeer({ ...sinLeer, columnas, abrirHoja, alumnos: apartados, lineas });
}

/**
 * Runs whenever the table receives its rows and when the box for skipping existing students
 * changes. The classes are judged first, since the questions and the health summary are drawn from
 * the same report.
 */
function mostrarInforme() {
  const { informe } = enRevision();
  if (!informe) return;
  juzgarClases();
  mostrarLoQueQueda();
  mostrarPreguntas(porEnviar(informe, campoPorId('import-skip-existing-check').checked), () => alCambiar(informe));
  mostrarSalud(informe);
}

/**
 * Made at the first review and kept for later files, which just query it again; `analizar` then
 * works on whatever review is current.
 */
let lista: Lista<Fila> | undefined;

function mostrarRevision() {
  if (lista) return lista.consultar();
  lista = prepararLista<Fila>('import-table', {
    filtros: 'import-filtros',
    pedir: analizar,
    aqui: { estado: ({ estado }, elegido) => estado === elegido },
    alRecibir: mostrarInforme,
    // The row number in the file identifies a student here, so two rows with the same name or CURP
    // stay apart.
    clave: ({ fila }) => String(fila),
    columnas: columnasDeRevision({
      corregir,
      clase: (fila) => ({ nombre: nombreDeClase(fila.clase), incompleta: leFaltaClase(fila) }),
      cambiarClase,
    }),
    alerta: ({ estado }) => estado === 'DISCREPANCIA',
    cosas: 'alumnos',
    porPagina: 100,
    vacio: { title: 'No hay alumnos en el documento', description: 'Elige otro archivo.' },
    sinCoincidencias: { title: 'No hay alumnos que coincidan con este filtro.', description: '' },
  });
}

/** Sheets of the chosen file that have been imported. */
let hechas: string[] = [];

async function abrirArchivo(archivo: File, hoja?: string) {
  // Has to be read before `soltarArchivo` replaces the review. With a sheet given, the clues used
  // for the last one are carried over to this one; a new file starts without them.
  const deAntes = hoja ? [...enRevision().usadas] : [];
  soltarArchivo();
  const esta = enRevision();
  // Tells whether this reading is still the current one. It is asked again after each long wait,
  // so that a slow file can't overwrite the review of one chosen later.
  const sigue = () => esta === enRevision();
  try {
    // The school's data help the reading but aren't required: if they fail or take too long,
    // `plantel` is undefined and the file is read without them.
    const plantel = await aLoSumo(5000, pedirPlantel()).catch(() => undefined);
    const lectura = await leerArchivo(archivo, hoja, plantel);
    const { documento, sinLeer, lineas, apartados, pistas, delTurno, hoja: leida } = lectura;
    if (!sigue()) return;
    const losQuiere = await quiereApartados(apartados);
    if (!sigue()) return;
    // Students set apart are either joined to the document, and then nobody is left to name, or
    // stay out and are listed by name in the review and the result.
    esta.documento = losQuiere ? conApartados(documento, apartados) : documento;
    esta.apartados = losQuiere ? [] : nombresDe(apartados);
    esta.lineas = lineas;
    esta.sinLeer = { ...sinLeer, hojas: sinLeer.hojas.filter((una) => !hechas.includes(una)) };
    esta.archivo = archivo;
    esta.pistas = pistas;
    esta.usadas = new Set([...delTurno, ...lasMismas(pistas, deAntes)]);
    esta.hoja = leida;
    // Asks the unfiltered list of sheets, not the one stored above. If the other sheet, "3B", is
    // already imported, the stored list is empty, but the name still says which sheet is open.
    escribir('import-file-name', sinLeer.hojas.length ? `${archivo.name}, hoja ${leida}` : archivo.name);
    mostrarLoQueQueda();
    irA('revision');
    void mostrarRevision();
  } catch (error) {
    // `SinLista` carries a title and text for the user. Other errors go on to the caller, after
    // the `finally` block has run.
    if (!(error instanceof SinLista)) throw error;
    if (sigue()) await abrirDialogo({ icono: error.icono, titulo: error.titulo, texto: error.message });
  } finally {
    if (sigue()) olvidarArchivo(campoPorId('import-file-input'));
  }
}

async function recibirArchivo(selector: HTMLInputElement) {
  const archivo = await revisarArchivo(selector);
  if (!archivo) {
    selector.value = ''; // the same one, corrected, can be chosen again
    return;
  }
  // A new file has no imported sheets yet. `abrirHoja` calls `abrirArchivo` directly and so keeps
  // this list while moving through one file.
  hechas = [];
  await abrirArchivo(archivo);
}

/**
 * Common end of every correction. The mark makes leaving or closing ask first, and the counts are
 * renewed before the table is drawn again.
 */
function alCambiar(informe: Informe) {
  enRevision().corregida = true;
  recontar(informe);
  redibujar(porId('import-table'));
}

async function corregir(fila: Fila, cual: CampoEditable) {
  const { informe } = enRevision();
  if (informe && (await corregirCelda(informe.filas, fila, cual))) alCambiar(informe);
}

async function cambiarClase(fila: Fila) {
  const { informe } = enRevision();
  if (informe && (await corregirClase(fila))) alCambiar(informe);
}

/**
 * Makes a click handler from a change to the whole list. The report is looked up at each click,
 * not when the button is wired, and nothing is redrawn if `hacer` gives false.
 */
const enTodos = (hacer: (informe: Informe) => boolean | Promise<boolean>) => async () => {
  const { informe } = enRevision();
  if (informe && (await hacer(informe))) alCambiar(informe);
};

async function importar(alImportar: () => unknown) {
  const { informe, apartados = [], hoja = '', sinLeer } = enRevision();
  // Without a report, or when no rows come back, nothing is sent and the panel stays at its step.
  const filas = informe && (await elegirFilas(informe));
  if (!filas) return;
  await cuidarGrupos(filas);
  // Compares the row objects themselves, so `elegirFilas` must return those of the report and not
  // copies. With 30 rows and 28 chosen, 2 are shown as left out.
  const fuera = informe.filas.filter((fila) => !filas.includes(fila));
  // From here until the result, `paso` tells the closing guard that a sending is under way and
  // keeps dropped files from replacing the list.
  irA('envio');
  const resultado = await inscribir(filas);
  irA('resultado');
  mostrarResultado({ ...resultado, enviadas: filas, fuera, apartados, ...sinLeer, abrirHoja }, () => irA('revision'));
  // After a failure the corrections still count as unsaved and the sheet isn't marked as done, so
  // the user can go back to the review and send again.
  if (!resultado.exito) return;
  hechas.push(hoja);
  enRevision().corregida = false;
  alImportar();
}

/**
 * Gives true at once where nothing was corrected; otherwise the answer to the dialog decides.
 */
const puedeDejarse = async (titulo: string): Promise<boolean> =>
  !enRevision().corregida ||
  confirmar({
    titulo,
    texto: 'Se pierde lo que corregiste en esta lista.',
    confirmar: 'Sí, cambiar',
    cancelar: 'Seguir revisando',
    tono: 'peligro',
  });

async function cambiarArchivo() {
  if (await puedeDejarse('¿Cambiar de archivo?')) soltarArchivo();
}

/** Goes on with another sheet of the same file: it is another group's. */
async function abrirHoja(hoja: string) {
  const { archivo } = enRevision();
  if (!archivo || !(await puedeDejarse('¿Cambiar de hoja?'))) return;
  // The class answers belong to the sheet being left. Resetting by script fires no `change` event,
  // so the listener in `preparar` doesn't run.
  porId('import-clase', HTMLFormElement).reset();
  await abrirArchivo(archivo, hoja);
}

function prepararCierre(selector: HTMLInputElement): Panel {
  const panel = prepararPanel(PANEL, () => {
    soltarArchivo();
    olvidarArchivo(selector);
    for (const formulario of ['import-clase', 'import-filtros']) porId(formulario, HTMLFormElement).reset();
    // Sets each box back to the state that the markup gives it, which need not be unchecked.
    for (const casilla of [campoPorId('import-skip-existing-check'), campoPorId('import-create-tutores-check')])
      casilla.checked = casilla.defaultChecked;
  });
  cuidarAlCerrar(porId(PANEL), {
    seEnvia: () => paso === 'envio',
    hayCambios: () => enRevision().corregida === true,
    olvidar: () => {
      enRevision().corregida = false;
    },
    tambienAlPie: true,
  });
  return panel;
}

function preparar(alImportar: () => unknown): Panel {
  const selector = campoPorId('import-file-input');
  const botones: Record<string, () => unknown> = {
    'import-download-template': entregarPlantilla,
    'import-change-file': cambiarArchivo,
    'preview-apply-all-btn': enTodos(asignarATodos),
    'import-ai-autorepair-btn': enTodos(repararTodos),
    'import-submit-btn': () => importar(alImportar),
  };
  for (const [id, accion] of Object.entries(botones)) botonPorId(id).addEventListener('click', accion);
  selector.addEventListener('change', () => recibirArchivo(selector));
  // One listener on the form serves all its selects, as `change` bubbles. The name of the select
  // is the field of `Clase` whose earlier answers are forgotten before redrawing.
  porId('import-clase').addEventListener('change', ({ target }) => {
    olvidarRespuestas((target as HTMLSelectElement).name as keyof Clase);
    redibujar(porId('import-table'));
  });
  campoPorId('import-skip-existing-check').addEventListener('change', mostrarInforme);
  // Classes may have changed while the user was elsewhere, so the school's data are renewed before
  // the table is drawn. A closed panel skips the request.
  alVolverAVerla(async () => {
    if (!estaAbierto(PANEL)) return;
    await renovarPlantel();
    redibujar(porId('import-table'));
  });
  recibirSoltados(porId(PANEL), async (archivos) => {
    // Assigning files by script fires no `change` event, which is why `recibirArchivo` is called
    // by hand below.
    selector.files = archivos;
    if (paso !== 'envio') await cambiarArchivo();
    // The step tells how the question ended: `cambiarArchivo` goes back to "archivo" if the user
    // agrees. If they refuse, or a sending is under way, the dropped file is forgotten.
    if (paso === 'archivo') await recibirArchivo(selector);
    else selector.value = '';
  });
  return prepararCierre(selector);
}

let preparado: Panel | undefined;

/** Opens the panel that takes in whole lists of students. `alImportar` shows the register as it is then. */
export function abrirImportacion(alImportar: () => unknown): void {
  // Built at the first call and then reused, so listeners are attached once, with the `alImportar`
  // of that call.
  preparado ??= preparar(alImportar);
  soltarArchivo();
  // Not awaited: the panel opens without waiting for the catalogues.
  void ofrecerCatalogos();
  preparado.abrir();
}
