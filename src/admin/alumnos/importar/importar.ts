import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mensajeDe } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { boton, campo, escribir, mostrar, porId } from '../../../runtime/elementos';
import { olvidarArchivo, revisarArchivo } from '../../../runtime/formulario/archivo';
import { cuidarAlCerrar } from '../../../runtime/formulario/cambios';
import { leerFormulario } from '../../../runtime/formulario/campos';
import { redibujar } from '../../../runtime/listas/cargar-en';
import { type Lista, prepararLista } from '../../../runtime/listas/lista';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { analizarLista, type Documento, type Fila, type Informe } from '../../comun/datos/importacion';
import { parseExcelFile, SinLista } from './archivo';
import { corregirCelda } from './correccion';
import { asignarATodos, autoRepairAllWithAI } from './en-todos';
import { elegirFilas, showImportResult, submitImport } from './envio';
import { generateTemplate } from './plantilla';
import { type CampoEditable, type ClaseElegida, recalculatePreflightCounts } from './revision';
import { mostrarEnvio, updateHealthDashboard } from './salud';
import { columnasDeRevision } from './tabla';

type Paso = 'archivo' | 'revision' | 'envio' | 'resultado';

/** A file under review, from its choice until another one is chosen or the panel is closed. */
interface Revision {
  documento?: Documento;
  informe?: Informe;
  /** Somebody has worked on it. */
  corregida?: boolean;
  corte: AbortController;
}

const claseElegida = () => leerFormulario('import-clase') as ClaseElegida;

/** Lists of students from files. `alImportar` shows the register as it is then. */
export function prepararImportacion(alImportar: () => unknown): void {
  const capa = porId('import-modal');
  const selector = campo('import-file-input');
  let revision: Revision = { corte: new AbortController() };
  let paso: Paso = 'archivo';
  let lista: Lista<Fila> | undefined;

  function irA(otro: Paso) {
    paso = otro;
    for (const parte of capa.querySelectorAll<HTMLElement>('[data-paso]'))
      parte.classList.toggle('hidden', !parte.dataset.paso?.split(' ').includes(paso));
  }

  /** Whatever was under way ends: the report of a file goes with it. */
  function soltarArchivo() {
    revision.corte.abort();
    revision = { corte: new AbortController() };
    mostrarEnvio();
    irA('archivo');
  }

  /** Asks for the report once; who turns to the list again gets the one that is there. */
  async function runPreflightAnalysis(): Promise<Fila[]> {
    const esta = revision;
    if (!esta.documento || esta.informe) return esta.informe?.filas ?? [];
    mostrar(true, 'import-waiting');
    try {
      const informe = await analizarLista(esta.documento, esta.corte.signal);
      esta.informe = informe;
      return informe.filas;
    } catch (error) {
      const motivo = mensajeDe(error).replace(/\.$/, '');
      throw new Error(`Error al analizar el documento: ${motivo}. Por favor intenta de nuevo.`);
    } finally {
      if (esta === revision) mostrar(false, 'import-waiting');
    }
  }

  function mostrarRevision() {
    if (lista) return lista.consultar();
    lista = prepararLista<Fila>('import-table', {
      filtros: 'import-filtros',
      pedir: runPreflightAnalysis,
      aqui: { estado: ({ estado }, elegido) => estado === elegido },
      alRecibir: () => revision.informe && updateHealthDashboard(revision.informe),
      clave: ({ fila }) => String(fila),
      columnas: columnasDeRevision(corregir),
      alerta: ({ estado }) => estado === 'DISCREPANCIA',
      cosas: 'alumnos',
      porPagina: 100,
      vacio: { title: 'No hay alumnos en el documento', description: 'Elige otro archivo.' },
      sinCoincidencias: { title: 'No hay alumnos que coincidan con este filtro.', description: '' },
    });
  }

  async function leerArchivo() {
    const archivo = await revisarArchivo(selector);
    if (!archivo) {
      selector.value = ''; // the same one, corrected, can be chosen again
      return;
    }
    soltarArchivo();
    const esta = revision;
    try {
      esta.documento = await parseExcelFile(archivo);
      if (esta !== revision) return;
      escribir('import-file-name', archivo.name);
      irA('revision');
      void mostrarRevision();
    } catch (error) {
      if (!(error instanceof SinLista)) throw error;
      if (esta === revision) await abrirDialogo({ icono: error.icono, titulo: error.titulo, texto: error.message });
    } finally {
      if (esta === revision) olvidarArchivo(selector);
    }
  }

  function alCambiar(informe: Informe) {
    revision.corregida = true;
    recalculatePreflightCounts(informe);
    redibujar(porId('import-table'));
  }

  async function corregir(fila: Fila, cual: CampoEditable) {
    const { informe } = revision;
    if (informe && (await corregirCelda(informe.filas, fila, cual))) alCambiar(informe);
  }

  const enTodos = (hacer: (informe: Informe) => boolean) => () => {
    if (revision.informe && hacer(revision.informe)) alCambiar(revision.informe);
  };

  async function importar() {
    const { informe } = revision;
    const clase = claseElegida();
    const filas = informe && (await elegirFilas(informe, clase));
    if (!filas) return;
    irA('envio');
    const resultado = await submitImport(filas, clase);
    irA('resultado');
    showImportResult(resultado, () => irA('revision'));
    if (!resultado.exito) return;
    revision.corregida = false;
    alImportar();
  }

  async function cambiarArchivo() {
    const seguir =
      !revision.corregida ||
      (await confirmar({
        titulo: '¿Cambiar de archivo?',
        texto: 'Se pierde lo que corregiste en esta lista.',
        confirmar: 'Sí, cambiar',
        cancelar: 'Seguir revisando',
        tono: 'peligro',
      }));
    if (seguir) soltarArchivo();
  }

  const panel = prepararPanel('import-modal', () => {
    soltarArchivo();
    olvidarArchivo(selector);
    for (const formulario of ['import-clase', 'import-filtros']) porId(formulario, HTMLFormElement).reset();
  });
  cuidarAlCerrar(capa, {
    seEnvia: () => paso === 'envio',
    hayCambios: () => revision.corregida === true,
    olvidar: () => {
      revision.corregida = false;
    },
    tambienAlPie: true,
  });

  const alPulsar = (id: string, accion: () => unknown) => boton(id).addEventListener('click', accion);
  alPulsar('import-excel-button', () => {
    soltarArchivo();
    void ofrecerCatalogos();
    panel.abrir();
  });
  alPulsar('import-download-template', generateTemplate);
  alPulsar('import-change-file', cambiarArchivo);
  alPulsar(
    'preview-apply-all-btn',
    enTodos((informe) => asignarATodos(informe, claseElegida())),
  );
  alPulsar('import-ai-autorepair-btn', enTodos(autoRepairAllWithAI));
  alPulsar('import-submit-btn', importar);
  selector.addEventListener('change', leerArchivo);
  campo('import-skip-existing-check').addEventListener('change', () => mostrarEnvio(revision.informe));
  const zona = porId('import-dropzone');
  for (const evento of ['dragover', 'dragleave', 'drop'])
    zona.addEventListener(evento, () => zona.classList.toggle('bg-action-soft', evento === 'dragover'));
}
