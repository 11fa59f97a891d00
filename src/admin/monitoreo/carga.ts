import { render } from 'lit-html';
import { repetirALaVista } from '../../runtime/a-la-vista';
import { fallo } from '../../runtime/avisos/fallo';
import { mensajeDe } from '../../runtime/controles';
import { botonPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearHora } from '../../runtime/formato/hora';
import { type FiltrosDeMonitoreo, pedirMonitoreo, type Vista, vistaDe } from '../comun/datos/monitoreo';
import { leerFiltros } from './filtros';
import { mostrarVista } from './rol';
import { callarListas } from './vistas/tabla';
import { dibujarVista } from './vistas/vistas';

/** Filters and time of the figures that each view shows. */
const mostradas = new Map<Vista, { desde: Date; filtros: string }>();

const enTexto = ({ rolVista: _, ...filtros }: FiltrosDeMonitoreo) => Object.values(filtros).join();

/** Says that loading failed, and of which time and filters the figures are. */
function avisarFallo(error: unknown, filtros: FiltrosDeMonitoreo) {
  const motivo = mensajeDe(error, 'No se pudieron actualizar las cifras.');
  const cifras = mostradas.get(vistaDe(filtros.rolVista));
  const deCuando = cifras
    ? `Ves las cifras de las ${formatearHora(cifras.desde)}${cifras.filtros === enTexto(filtros) ? '' : ', de antes de cambiar los filtros'}.`
    : 'Aún no hay cifras que mostrar.';
  render(fallo(`${deCuando} ${motivo}`), porId('aviso-cifras'));
}

function mostrarCargandoMonitoreo(mensaje: string) {
  escribir('texto-loader-monitoreo', mensaje);
  mostrar(true, 'loader-monitoreo-overlay');
}

let enCurso: AbortController | undefined;

/** Loads the figures. Only the newest request counts. `animarBoton` turns the button's arrow. */
export async function cargarDashboardAdaptativo(animarBoton = false): Promise<void> {
  enCurso?.abort();
  const esta = new AbortController();
  enCurso = esta;
  const filtros = leerFiltros();
  if (animarBoton) botonPorId('btn-actualizar').ariaBusy = 'true';
  mostrarCargandoMonitoreo('Actualizando estadísticas...');
  try {
    const llegado = await pedirMonitoreo(filtros, esta.signal);
    if (esta.signal.aborted) return;
    mostrarVista(llegado.vista);
    dibujarVista(llegado);
    mostradas.set(llegado.vista, { desde: enLaEscuela(), filtros: enTexto(filtros) });
    render('', porId('aviso-cifras'));
  } catch (error) {
    if (esta.signal.aborted) return;
    console.error('[Monitoreo] Error al cargar métricas:', error);
    callarListas();
    avisarFallo(error, filtros);
  } finally {
    if (enCurso === esta) {
      botonPorId('btn-actualizar').ariaBusy = null;
      mostrar(false, 'loader-monitoreo-overlay');
    }
  }
}

/** Keeps the figures fresh while somebody can see them. */
export function iniciarTemporizador(intervaloMs: number): void {
  repetirALaVista(intervaloMs, () => cargarDashboardAdaptativo());
  addEventListener('online', () => document.hidden || cargarDashboardAdaptativo());
}
