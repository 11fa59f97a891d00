import {
  actualizarMetricasKPIsSandbox,
  buscarSandbox,
  dibujar,
  filtrarSandboxPatron,
  filtrarSandboxSemaforo,
  inicializarSandbox,
  toggleCasoPrioritario,
} from './auditoria';
import { inicializarCalculadoraUmbrales, recalcularScoreEWSInteractivo } from './calculadora';
import { abrirModalExpediente, cerrarModalExpediente } from './ficha';
import { evaluarPatronInteractivo } from './patron';

/** Functions of the exercises that callers outside of this repository find on the page. */
const FUNCIONES = {
  abrirModalExpediente,
  actualizarBadgesCasosAuditados: dibujar,
  actualizarMetricasKPIsSandbox,
  buscarSandbox,
  cerrarModalExpediente,
  evaluarPatronInteractivo,
  filtrarSandboxPatron,
  filtrarSandboxSemaforo,
  inicializarCalculadoraUmbrales,
  inicializarSandbox,
  recalcularScoreEWSInteractivo,
  renderizarTablaSandbox: dibujar,
  toggleCasoPrioritario,
};

export type FuncionesDelModulo2 = typeof FUNCIONES;

export const publicarEjercicios = (): void => void Object.assign(window, FUNCIONES);
