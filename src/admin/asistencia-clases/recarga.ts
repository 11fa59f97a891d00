import { boton, escribir, porId } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { recargar } from '../../runtime/listas/cargar-en';

const hora = formatoDeFecha('hh:mm:ss a.m.');

/** One place of each panel; the others of the incidents come with theirs. */
const PANELES = ['clases-grid', 'incidencias-list', 'estadisticas'];

/** The figures are of this moment. Those that stay when no new ones come keep their own. */
export const anotarActualizacion = (): void => escribir('last-update', `Última actualización: ${hora(new Date())}`);

let ultima: object | undefined;

/** Shows that the desk is asking, until the last one who asked has all answers. */
export async function mientrasCarga(paneles: Promise<unknown>[]): Promise<void> {
  const esta = {};
  ultima = esta;
  const ocupados = [boton('refrescar'), porId('cifras-del-dia')];
  for (const uno of ocupados) uno.ariaBusy = 'true';
  await Promise.all(paneles);
  if (ultima === esta) for (const uno of ocupados) uno.ariaBusy = null;
}

export const loadDashboardData = () => mientrasCarga(PANELES.map((id) => recargar(porId(id))));

let reloj: ReturnType<typeof setInterval> | undefined;
let periodo = 0;

/** Reloads the desk every so many seconds while the page is shown; 0 stops that. */
export function setupAutoRefresh(segundos = periodo): void {
  periodo = segundos;
  clearInterval(reloj);
  if (periodo > 0 && !document.hidden) reloj = setInterval(loadDashboardData, periodo * 1000);
}

export function recargarAlVolver(): void {
  document.addEventListener('visibilitychange', () => {
    setupAutoRefresh();
    if (!document.hidden) void loadDashboardData();
  });
}
