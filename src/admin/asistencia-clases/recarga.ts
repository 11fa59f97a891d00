import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { recargar } from '../../runtime/listas/cargar-en';

const hora = formatoDeFecha('hh:mm:ss a.m.');

/** Places to reload, one of each panel: it brings the panel's others along. */
const PANELES = ['clases-grid', 'incidencias-list', 'estadisticas'];

/** Writes when the figures came. Those that stay because no newer ones come keep their time. */
export const anotarActualizacion = (): void => escribir('last-update', `Última actualización: ${hora(enLaEscuela())}`);

let ultima: object | undefined;

/** Shows that the desk is loading, until the latest load has all its answers. */
export async function mientrasCarga(paneles: Promise<unknown>[]): Promise<void> {
  const esta = {};
  ultima = esta;
  const ocupados = [botonPorId('refrescar'), porId('cifras-del-dia')];
  for (const uno of ocupados) uno.ariaBusy = 'true';
  await Promise.all(paneles);
  if (ultima === esta) for (const uno of ocupados) uno.ariaBusy = null;
}

export const recargarMesa = () => mientrasCarga(PANELES.map((id) => recargar(porId(id))));

let reloj: ReturnType<typeof setInterval> | undefined;
let periodo = 0;

/** Reloads the desk every so many seconds while the page is shown; 0 stops that. */
export function recargarCada(segundos = periodo): void {
  periodo = segundos;
  clearInterval(reloj);
  if (periodo > 0 && !document.hidden) reloj = setInterval(recargarMesa, periodo * 1000);
}

export function recargarAlVolver(): void {
  document.addEventListener('visibilitychange', () => {
    recargarCada();
    if (!document.hidden) void recargarMesa();
  });
}
