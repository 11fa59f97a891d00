import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { imprimir } from '../../../runtime/impresion';
import { textoGradoYGrupo } from '../../comun/datos/clases';
import { state } from '../estado';
import { prepararActa } from './acta';

export function imprimirActa(): void {
  const clase = state.claseSeleccionada;
  prepararActa();
  imprimir(
    'Acta de asistencia',
    clase?.materia,
    clase ? textoGradoYGrupo(clase) : '',
    formatearFechaInput(state.fechaSeleccionada),
  );
}
