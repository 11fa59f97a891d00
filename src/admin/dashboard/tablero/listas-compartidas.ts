// Lists that have a card of their own, and of which the tasks of the day are made as well.
import { pedirAlumnosEnRiesgo } from '../../comun/datos/alumnos-en-riesgo';
import { pedirAdeudosVencidos } from '../../comun/datos/cobranza/adeudos';
import { compartida } from './compartida';

export const alumnosEnRiesgo = compartida(pedirAlumnosEnRiesgo);
export const adeudosVencidos = compartida(pedirAdeudosVencidos);
