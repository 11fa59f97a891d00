import { porId } from '../../../runtime/elementos';
import { copiarDeActividades } from '../rapida/herramientas';
import { irAVista, ponerVista } from '../vistas/vistas';
import { prepararEditor } from './apertura';
import { prepararCajon } from './cajon/cajon';
import { dibujarActividades, prepararTarjetas } from './tarjetas';

/** Wires the activities view, its drawer and its editor. */
export function prepararActividades(): void {
  prepararTarjetas();
  prepararCajon();
  prepararEditor();
  ponerVista('actividades', dibujarActividades);
  porId('btn-trasladar-notas').addEventListener('click', () => {
    irAVista('rapida');
    copiarDeActividades();
  });
}
