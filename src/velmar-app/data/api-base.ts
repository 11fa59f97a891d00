/*
 * Settles the API's base address once, at load: a configured one wins, less its trailing slashes;
 * otherwise /api/velmar, made absolute in the phone app or on a file: page.
 */
import { API_DE_VELMAR, ORIGEN_VELMAR } from '../../runtime/ajustes';
import { esAppDelTelefono } from '../../runtime/direcciones/anfitrion';

function resolveApiBase(): string {
  const base = API_DE_VELMAR.trim().replace(/\/+$/, '');
  if (base) return base;
  const isInShell = esAppDelTelefono() || location.protocol === 'file:';
  return `${isInShell ? ORIGEN_VELMAR : ''}/api/velmar`;
}

export const apiBaseUrl = resolveApiBase();
