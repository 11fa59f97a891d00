import type { Ajustes } from './ajustes';

/** What this deployment sets otherwise than `ajustes.ts`, in the same form. Releases leave this file alone. */
export const AJUSTES_PROPIOS: Partial<Ajustes> = {};
