// Loads the teacher's groups, and figures, charts and students of the chosen one.
import { render } from 'lit-html';
import { cargando } from '../../runtime/avisos/carga';
import { fallo, salidaDe } from '../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { guardarCopia, leerCopia } from '../../runtime/copias';
import { mostrar, porId } from '../../runtime/elementos';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { esNegativa } from '../comun/datos/negativa';
import { type GrupoTutorado, pedirMetricas, pedirMisGrupos } from '../comun/datos/tutorados';
import { dibujarTablero } from './tablero';

const COPIA = 'tesmor_cached_grupos_tutorados';

let gruposAsignados: GrupoTutorado[] = [];
/** The group whose figures are shown. */
let aLaVista: GrupoTutorado | undefined;
/** The newest requests: stale answers, to older ones, are dropped. */
const ultima: { grupos?: object; metricas?: object } = {};

const selector = () => porId('grupo', HTMLSelectElement);

/** Shows the figures, or this in their place. */
function alternar(enSuLugar?: unknown) {
  render(enSuLugar ?? '', porId('espera'));
  mostrar(enSuLugar === undefined, 'tablero');
}

/** Tells why a group did not load, and chooses the group again that is still shown. */
function quedarse(error: unknown) {
  console.warn('[Tutorados] Sin métricas:', error);
  if (esNegativa(error)) mostrarNotificacion(error.message, 'warning');
  else mostrarNotificacion('Error al procesar métricas', 'error', { texto: mensajeDe(error) });
  if (aLaVista) selector().value = aLaVista.idAsignacion;
  else alternar(fallo(mensajeDe(error), cambiarGrupoTutorado, salidaDe(error)));
}

export async function cambiarGrupoTutorado(): Promise<void> {
  const grupo = gruposAsignados.find(({ idAsignacion }) => idAsignacion === selector().value);
  if (!grupo) return;
  const pregunta = {};
  ultima.metricas = pregunta;
  porId('tablero').ariaBusy = 'true';
  if (!aLaVista) alternar(cargando(5));
  try {
    const metricas = await pedirMetricas(grupo);
    if (ultima.metricas !== pregunta) return;
    dibujarTablero(metricas);
    aLaVista = grupo;
    alternar();
  } catch (error) {
    if (ultima.metricas === pregunta) quedarse(error);
  } finally {
    if (ultima.metricas === pregunta) porId('tablero').ariaBusy = null;
  }
}

function ponerGrupos(grupos: GrupoTutorado[]) {
  gruposAsignados = grupos;
  const opciones = grupos.map(
    (grupo) => new Option(`${nombrarGrupo(grupo)} (${grupo.turno}) — ${grupo.alumnos} alumnos`, grupo.idAsignacion),
  );
  selector().replaceChildren(...(opciones.length ? opciones : [new Option('Sin grupos asignados', '')]));
  mostrar(!grupos.length, 'sin-grupos');
  aLaVista = grupos.find(({ idAsignacion }) => idAsignacion === aLaVista?.idAsignacion);
  if (!grupos.length) {
    ultima.metricas = undefined;
    alternar('');
  }
}

/** Loads the teacher's groups, from the server or the device's copy, and shows the chosen one. */
export async function cargarGruposTutorados(): Promise<void> {
  const pregunta = {};
  ultima.grupos = pregunta;
  if (!aLaVista) alternar(cargando(5));
  try {
    const grupos = await pedirMisGrupos();
    if (ultima.grupos !== pregunta) return;
    if (grupos.length) guardarCopia(COPIA, grupos);
    ponerGrupos(grupos);
  } catch (error) {
    console.warn('[Tutorados] Sin grupos del servidor:', error);
    if (ultima.grupos !== pregunta) return;
    const grupos = leerCopia<GrupoTutorado[]>(COPIA)?.datos;
    const texto = mensajeDe(error);
    if (!grupos?.length) {
      mostrarNotificacion('Error al consultar grupos tutorados', 'error', { texto });
      if (aLaVista) return;
      selector().replaceChildren(new Option('No se pudieron cargar', ''));
      alternar(fallo(texto, cargarGruposTutorados, salidaDe(error)));
      return;
    }
    mostrarNotificacion('Grupos tutorados cargados desde caché local', 'info', { texto });
    ponerGrupos(grupos);
  }
  await cambiarGrupoTutorado();
}

/** Tries again where a failure stands in place of the figures. */
export const cargarLoQueFalta = () => aLaVista || cargarGruposTutorados();
