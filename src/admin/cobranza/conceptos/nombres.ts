import type { Concepto } from '../../comun/datos/cobranza/conceptos';
import { TIPOS } from './tipos';

const NOMBRE_DE_TIPO = new Map<string, string>(TIPOS);

export const tipoDe = ({ tipo }: Concepto): string => NOMBRE_DE_TIPO.get(tipo) ?? (tipo || 'Otro');
export const estadoDe = ({ activo }: Concepto): string => (activo ? 'Activo' : 'Inactivo');
export const nombreDe = ({ nombre }: Concepto): string => nombre || 'Sin nombre';
