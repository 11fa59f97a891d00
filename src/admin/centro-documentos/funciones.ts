import { campoPorId } from '../../runtime/elementos';
import { cancelarSeleccion, seleccionarDocumento } from './catalogo';
import { generarDocumento } from './generar';
import { seleccionarAlumno } from './parametros';

const FUNCIONES = {
  generarDocumento,
  cancelarSeleccion,
  seleccionarDocumento,
  seleccionarAlumno,
  buscarAlumno(escrito: string) {
    const caja = campoPorId('param-idAlumnado-search');
    caja.value = escrito;
    caja.dispatchEvent(new Event('input', { bubbles: true }));
  },
};

export type FuncionesDeDocumentos = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
