import { boton, escribir, mostrar } from '../../runtime/elementos';
import { mostrarPestana } from '../../runtime/pestanas';

export type Modo = 'plantel' | 'clases';

const LEYENDAS: Record<Modo, string> = {
  plantel: 'Ámbito actual: Plantel escolar',
  clases: 'Ámbito actual: Clases y materias',
};

let modoActivo: Modo = 'plantel';

export const leerModo = (): Modo => modoActivo;

/** The active mode's figures stand where a report stood. */
export function mostrarTablero(): void {
  mostrar(false, 'reporte-especifico');
  mostrarPestana(boton(`tab-${modoActivo}`));
}

export function mostrarInforme(): void {
  mostrar(false, 'plantel-dashboard-section', 'clases-dashboard-section');
  mostrar(true, 'reporte-especifico');
}

function setModoActivo(modo: Modo) {
  modoActivo = modo;
  escribir('label-modo-activo', LEYENDAS[modo]);
  mostrarTablero();
}

function recordarEnDireccion() {
  const direccion = new URL(location.href);
  direccion.searchParams.set('tipo', modoActivo);
  history.pushState(history.state, '', direccion);
}

/** Some may see only one of the two. */
const puedeVer = (modo: Modo) => window.TesmorPermissions?.has(`estadisticas_${modo}`) !== false;

/** The address says in which mode the page opens; a tab changes both. */
export function prepararModo(alElegir: () => unknown): void {
  const pedido = new URLSearchParams(location.search).get('tipo') === 'clases' ? 'clases' : 'plantel';
  const otro = pedido === 'clases' ? 'plantel' : 'clases';
  setModoActivo(puedeVer(pedido) ? pedido : otro);
  for (const modo of ['plantel', 'clases'] as const)
    boton(`tab-${modo}`).addEventListener('click', () => {
      setModoActivo(modo);
      recordarEnDireccion();
      alElegir();
    });
}
