import { insignia } from '../../../runtime/insignia';
import type { Profesor } from '../../comun/datos/profesores';

export const estaActivo = ({ estado }: Profesor): boolean => estado === 'ACTIVO';
export const estaDeBaja = ({ estado }: Profesor): boolean => estado === 'INACTIVO';

export const insigniaDeEstado = (uno: Profesor) => insignia(uno.estado, estaActivo(uno) ? 'ok' : undefined);
