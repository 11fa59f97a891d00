import { html, type Markup } from './html';

/** Attribute without whose permission nobody sees the control; of several one is enough. */
export const conPermiso = (permiso: string | readonly string[]): Markup =>
  typeof permiso === 'string' ? html` data-permission="${permiso}"` : html` data-permission-any="${permiso.join()}"`;
