import type { ServidorLocal } from '../../../local-server/arranque';
import { guardarTablero, tableroDe } from '../../../local-server/tienda/tableros';
import { CATALOGO } from '../../../src/admin/dashboard/tablero/catalogo';

export const TABLERO = '/admin/dashboard.html';

/** Gives somebody of the staff a board of their own, with these cards alone. */
export function ponerTablero(servidor: ServidorLocal, usuario: string, claves: string[], escuela?: string) {
  const { tienda, cuenta } = servidor.escuelas.cuenta(usuario, escuela);
  if (cuenta.portal !== 'personal') throw new Error(`${usuario} is no staff`);
  const activeWidgets = claves.map((clave) => `dash_${clave}`);
  guardarTablero(tienda, cuenta.persona, { ...tableroDe(tienda, cuenta.persona), activeWidgets, areas: {} });
}

export const TODAS_LAS_TARJETAS = CATALOGO.map(({ clave }) => clave.replace('dash_', ''));
