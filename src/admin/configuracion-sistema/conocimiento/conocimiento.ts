import { botonPorId } from '../../../runtime/elementos';
import { prepararDocumentos } from './documentos';
import { prepararSimulador } from './simulador';
import { prepararSubida } from './subida';

/** Gives what loads the tab each time it is opened. */
export function configurarConocimientoIA(): () => void {
  const cargar = prepararDocumentos();
  prepararSubida(cargar);
  prepararSimulador();
  botonPorId('actualizar-documentos').addEventListener('click', cargar);
  return cargar;
}
