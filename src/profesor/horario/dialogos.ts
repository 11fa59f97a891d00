import { porId } from '../../runtime/elementos';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { abrirModalAgregar, prepararAgregar } from './agregar';
import { initModalEscanearIA } from './escaneo/escaneo';
import { state } from './horario';
import { abrirModalMover, prepararMover } from './mover';

/** Connects what opens, sends and closes the page's dialogs. */
export function initModalesHorario(): void {
  prepararMover();
  prepararAgregar();
  initModalEscanearIA();
  porId('btn-abrir-agregar-clase').addEventListener('click', abrirModalAgregar);
  porId('horario').addEventListener('click', ({ target }) => {
    const pulsado = target instanceof Element && target.closest<HTMLElement>('[data-mover]');
    const clase = pulsado && state.clases.find(({ id }) => id === pulsado.dataset.mover);
    if (clase) abrirModalMover(clase);
  });
  atenderPasosAtras({ dialogos: ['modal-escanear-ia', 'modal-mover-horario', 'modal-agregar-clase'] });
}
