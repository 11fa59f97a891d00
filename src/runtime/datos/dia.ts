import { formatearFechaInput } from '../formato/fecha';
import { type Registro, texto } from '../registro';

/** Gives the day that the first of these fields holds, written `2026-10-09`; empty where there is none. */
export const dia = (registro: Registro, ...campos: string[]): string => formatearFechaInput(texto(registro, ...campos));
