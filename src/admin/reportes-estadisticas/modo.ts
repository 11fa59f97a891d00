import { botonPorId, escribir, mostrar } from '../../runtime/elementos';
import { mostrarPestana } from '../../runtime/pestanas';
import { puede } from '../comun/permisos';

export type Modo = 'plantel' | 'clases';

const LEYENDAS: Record<Modo, string> = {
  plantel: 'Ámbito actual: Plantel escolar',
  clases: 'Ámbito actual: Clases y materias',
};

let modoActivo: Modo = 'plantel';

export const leerModo = (): Modo => modoActivo;

/** Shows the active mode's figures in place of a report. */
export function mostrarTablero(): void {
  mostrar(false, 'reporte-especifico');
  mostrarPestana(botonPorId(`tab-${modoActivo}`));
}

export function mostrarInforme(): void {
  mostrar(false, 'plantel-dashboard-section', 'clases-dashboard-section');
  mostrar(true, 'reporte-especifico');
}

function activarModo(modo: Modo) {
  modoActivo = modo;
  escribir('label-modo-activo', LEYENDAS[modo]);
  mostrarTablero();
}

function recordarEnDireccion() {
  const direccion = new URL(location.href);
  direccion.searchParams.set('tipo', modoActivo);
  history.pushState(history.state, '', direccion);
}

/** Whether the person may see a mode: some may see only one of the two. */
const puedeVer = (modo: Modo) => puede(`estadisticas_${modo}`);

/** Opens the page in the mode that its address names; a tab changes both. */
export function prepararModo(alElegir: () => unknown): void {
  const pedido = new URLSearchParams(location.search).get('tipo') === 'clases' ? 'clases' : 'plantel';
  const otro = pedido === 'clases' ? 'plantel' : 'clases';
  activarModo(puedeVer(pedido) ? pedido : otro);
  for (const modo of ['plantel', 'clases'] as const)
    botonPorId(`tab-${modo}`).addEventListener('click', () => {
      activarModo(modo);
      recordarEnDireccion();
      alElegir();
    });
}
