// The five ways to look at the class. Each is drawn by its own part of the screen, while it is shown.

import { porId } from '../../../runtime/elementos';
import { abrirPestana } from '../../../runtime/pestanas';
import { alDibujar } from '../dibujo';

export type Vista = 'rapida' | 'actividades' | 'sabana' | 'criterios' | 'tipos-actividad';

const dibujantes: Partial<Record<Vista, () => unknown>> = {};
let aLaVista: Vista = 'rapida';

/** Says how a view is drawn: when it is shown, and whenever what it shows has changed meanwhile. */
export function ponerVista(vista: Vista, dibujarla: () => unknown): void {
  dibujantes[vista] = dibujarla;
}

const renderVistaActiva = (): unknown => dibujantes[aLaVista]?.();

/** Shows a view as a press on its tab does. */
export const switchMode = (vista: Vista): void => abrirPestana(`view-${vista}`);

export function prepararVistas(): void {
  porId('vistas').addEventListener('click', ({ target }) => {
    const pestana = target instanceof Element && target.closest<HTMLElement>('[role="tab"]');
    if (!pestana) return;
    aLaVista = pestana.dataset.vista as Vista;
    renderVistaActiva();
  });
  alDibujar(renderVistaActiva);
}
