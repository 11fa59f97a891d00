import { porId } from '../../../runtime/elementos';
import { copiarDeActividades } from '../rapida/apertura';
import { irAVista, ponerVista } from '../vistas/vistas';
import { prepararEditor } from './apertura';
import { dibujarActividades, prepararTarjetas } from './tarjetas';

/** Wires the activities view and its editor. */
export function prepararActividades(): void {
  prepararTarjetas();
  prepararEditor();
  ponerVista('actividades', dibujarActividades);
  porId('btn-trasladar-notas').addEventListener('click', () => {
    irAVista('rapida');
    void copiarDeActividades();
  });
}
