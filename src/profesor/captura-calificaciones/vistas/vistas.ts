// The five views of the class. Each is drawn by its own part of the screen, and only while it is open.

import { porId } from '../../../runtime/elementos';
import { abrirPestana } from '../../../runtime/pestanas';
import { alDibujar } from '../dibujo';

export type Vista = 'rapida' | 'actividades' | 'sabana' | 'criterios' | 'tipos-actividad';

const dibujantes: Partial<Record<Vista, () => unknown>> = {};
let aLaVista: Vista = 'rapida';

/** Registers how a view is drawn: when it opens, and after each change while it is open. */
export function ponerVista(vista: Vista, dibujarla: () => unknown): void {
  dibujantes[vista] = dibujarla;
}

const dibujarVista = (): unknown => dibujantes[aLaVista]?.();

/** Opens a view as a press on its tab does. */
export const irAVista = (vista: Vista): void => abrirPestana(`view-${vista}`);

export function prepararVistas(): void {
  porId('vistas').addEventListener('click', ({ target }) => {
    const pestana = target instanceof Element && target.closest<HTMLElement>('[role="tab"]');
    if (!pestana) return;
    aLaVista = pestana.dataset.vista as Vista;
    dibujarVista();
  });
  alDibujar(dibujarVista);
}
