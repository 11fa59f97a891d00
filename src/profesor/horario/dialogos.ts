import { porId } from '../../runtime/elementos';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { abrirModalAgregar, prepararAgregar } from './agregar';
import { prepararEscaneo } from './escaneo/escaneo';
import { estado } from './horario';
import { abrirModalMover, prepararMover } from './mover';

export function prepararDialogos(): void {
  prepararMover();
  prepararAgregar();
  prepararEscaneo();
  porId('btn-abrir-agregar-clase').addEventListener('click', abrirModalAgregar);
  porId('horario').addEventListener('click', ({ target }) => {
    const pulsado = target instanceof Element && target.closest<HTMLElement>('[data-mover]');
    const clase = pulsado && estado.clases.find(({ id }) => id === pulsado.dataset.mover);
    if (clase) abrirModalMover(clase);
  });
  atenderPasosAtras({ dialogos: ['modal-escanear-ia', 'modal-mover-horario', 'modal-agregar-clase'] });
}
