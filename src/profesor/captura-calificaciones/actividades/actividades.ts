import { porId } from '../../../runtime/elementos';
import { copiarDeActividades } from '../rapida/herramientas';
import { ponerVista, switchMode } from '../vistas/vistas';
import { prepararCajon } from './cajon/cajon';
import { prepararEditor } from './editor';
import { prepararTarjetas, renderModoActividades } from './tarjetas';

/** Wires the activities view, its drawer and its editor. */
export function prepararActividades(): void {
  prepararTarjetas();
  prepararCajon();
  prepararEditor();
  ponerVista('actividades', renderModoActividades);
  porId('btn-trasladar-notas').addEventListener('click', () => {
    switchMode('rapida');
    copiarDeActividades();
  });
}
