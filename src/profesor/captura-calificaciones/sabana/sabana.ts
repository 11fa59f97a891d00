import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conModulo } from '../../../runtime/con-modulo';
import { porId } from '../../../runtime/elementos';
import { conClase } from '../clases/carga';
import { type ClaseCargada, claseCargada } from '../clases/clase-cargada';
import { ponerVista } from '../vistas/vistas';
import { imprimirActa, prepararActa } from './acta';
import { dibujarSabana } from './tabla';

const conAlumnos = (accion: (clase: ClaseCargada) => unknown) => () => {
  const clase = claseCargada();
  if (clase?.alumnos.length) accion(clase);
  else mostrarNotificacion('Carga los datos del grupo primero', 'warning');
};

const cerrarCiclo = conModulo(
  () => import('./cierre'),
  (cierre, clase: ClaseCargada) => cierre.cerrarCiclo(clase),
);

const exportarExcel = conModulo(
  () => import('./excel'),
  (excel, clase: ClaseCargada) => excel.exportarExcel(clase),
);

/** Wires the grade sheet, its Excel file, the official record and the end of the cycle. */
export function prepararSabana(): void {
  ponerVista('sabana', dibujarSabana);
  prepararActa();
  porId('btn-exportar-excel').addEventListener('click', conAlumnos(exportarExcel));
  porId('btn-imprimir-acta').addEventListener('click', conAlumnos(imprimirActa));
  porId('btn-cierre-ciclo').addEventListener('click', conClase(cerrarCiclo));
}
