import { escribir, porId } from '../../runtime/elementos';
import { escribirCifra } from '../../runtime/formato/cifra';
import type { Datos } from '../../runtime/formulario/campos';
import { type CifrasDePlantel, pedirCifras } from '../comun/datos/asistencia-plantel';
import { filtrosElegidos } from '../comun/filtros-elegidos';
import { avisandoUnaVez } from './fallos';

/** Filters whose figures are shown. */
let mostrados: Datos | undefined;
let ultima: object | undefined;

function escribirCifras(cifras?: CifrasDePlantel) {
  const poner = (id: string, cifra?: number) => escribir(id, cifra === undefined ? '—' : escribirCifra(cifra));
  poner('puntuales', cifras?.puntuales);
  poner('retardos', cifras?.conRetraso);
  poner('inasistencias', cifras?.faltaron);
  poner('presentes', cifras && Math.trunc(cifras.puntuales) + Math.trunc(cifras.conRetraso));
}

/** Loads the day's figures. Without an answer the old ones stay, but never under other filters. */
export async function cargarCifras(filtros: Datos): Promise<void> {
  const esta = {};
  ultima = esta;
  const lugar = porId('cifras-del-dia');
  lugar.setAttribute('aria-busy', 'true');
  const cifras = await avisandoUnaVez(pedirCifras(filtros)).catch((error) =>
    console.warn('[Tesmor] Sin las cifras del plantel:', error),
  );
  if (ultima !== esta) return;
  lugar.removeAttribute('aria-busy');
  if (!cifras && filtros === mostrados) return;
  escribirCifras(cifras ?? undefined);
  const deQuienes = filtrosElegidos();
  escribir('de-quienes', deQuienes && `Presentes, puntuales, retardos e inasistencias: ${deQuienes}`);
  porId('ver-inasistencias', HTMLAnchorElement).search = String(new URLSearchParams({ ...filtros, estado: 'faltas' }));
  mostrados = filtros;
}
