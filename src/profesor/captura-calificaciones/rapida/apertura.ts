import { conModulo } from '../../../runtime/con-modulo';
import { porId } from '../../../runtime/elementos';
import { atenderTeclasDeNotas } from '../notas/teclas';

export const traerHerramientas = () => import('./herramientas');

export const copiarDeActividades = conModulo(traerHerramientas, ({ copiarDeActividades }) => copiarDeActividades());
const asignarATodos = conModulo(traerHerramientas, ({ asignarATodos }) => asignarATodos());
const limpiar = conModulo(traerHerramientas, ({ limpiar }) => limpiar());

/** Wires the buttons that fill or empty the whole table of final grades, and the keys that lead through it. */
export function prepararHerramientas(): void {
  porId('btn-copiar-actividades').addEventListener('click', () => copiarDeActividades());
  porId('btn-asignar-todos').addEventListener('click', () => asignarATodos());
  porId('btn-limpiar').addEventListener('click', () => limpiar());
  atenderTeclasDeNotas(porId('tabla-rapida'));
}
