/*
 * Keeps the editors out of the code of the lists, which reach them through these functions: the
 * module comes by a dynamic import, and `conModulo` passes it on before the caller's own
 * arguments. Opening without a record starts a new one.
 */
import { conModulo } from '../../../runtime/con-modulo';
import type { TipoActividad } from '../../comun/datos/calificaciones/actividades';
import type { Criterio } from '../../comun/datos/calificaciones/criterios';

const traerEditores = () => import('../editores');

export const abrirCriterio = conModulo(traerEditores, (editores, criterio?: Criterio) =>
  editores.abrirCriterio(criterio),
);
export const eliminarCriterio = conModulo(traerEditores, (editores, criterio: Criterio) =>
  editores.eliminarCriterio(criterio),
);

export const abrirTipo = conModulo(traerEditores, (editores, tipo?: TipoActividad) => editores.abrirTipo(tipo));
export const eliminarTipo = conModulo(traerEditores, (editores, tipo: TipoActividad) => editores.eliminarTipo(tipo));
