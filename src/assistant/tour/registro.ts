// Keeps the screens' tours, and which of them somebody has seen on this device.
import type { TemplateResult } from 'lit-html';
import { claveDeRecorrido } from '../../runtime/sesion/claves';
import { borrarLocal, guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { RECORRIDOS } from './recorridos';

export interface Paso {
  /** Selectors, the best one first. The step frames the first that shows on the page; without any it stands free. */
  target: string;
  title: string;
  content: string | TemplateResult;
  /** Side on which the card stands best. */
  placement?: string;
}

export interface Recorrido {
  id: string;
  title: string;
  /** Whether it belongs to the page with this path. Without it, it starts by its id only. */
  pathMatch?: (ruta: string) => boolean;
  steps: Paso[];
}

const COMPLETADO = 'completed';

const REGISTRADOS = new Map<string, Recorrido>(RECORRIDOS.map((suyo) => [suyo.id, { ...suyo, steps: [] }]));

export function register(id: string, definicion?: Omit<Recorrido, 'id'> & { id?: string }): void {
  if (definicion?.steps?.length) REGISTRADOS.set(id, { ...definicion, id: definicion.id || id });
}

export const recorridoDe = (ruta?: string): Recorrido | undefined =>
  [...REGISTRADOS.values()].find(({ pathMatch }) => pathMatch?.(ruta || location.pathname));

export const buscarRecorrido = (idORuta = ''): Recorrido | undefined =>
  REGISTRADOS.get(idORuta) ?? recorridoDe(idORuta);

export const hasTour = (ruta?: string): boolean => recorridoDe(ruta) !== undefined;

export const isCompleted = (id: string): boolean => leerLocal(claveDeRecorrido(id)) === COMPLETADO;

export const completar = (id: string): void => guardarLocal(claveDeRecorrido(id), COMPLETADO);

export const reset = (id: string): void => borrarLocal(claveDeRecorrido(id));
