import { insignia } from '../../../runtime/insignia';
import { estaActivo, type Profesor } from '../../comun/datos/profesores';

/** "ACTIVO", "INACTIVO" */
export const insigniaDeEstado = (uno: Profesor) => insignia(uno.estado, estaActivo(uno) ? 'ok' : undefined);
