import { expect, test } from 'vitest';
import { addressOf } from './addresses.mts';

test.each([
  ['src/runtime/entradas/tesmor-utils.entry.ts', 'js/tesmor-utils'],
  ['src/runtime/entradas/lib/tesmor-bridge.entry.ts', 'js/lib/tesmor-bridge'],
  ['src/runtime/trabajador/service-worker.entry.ts', 'service-worker'],
  ['src/shell/layout-common/layout-common.entry.ts', 'js/layout-common'],
  ['src/signin/login/login.entry.ts', 'js/login'],
  ['src/profesor/pase-lista/pase-lista.entry.ts', 'js/profesor/pase-lista'],
  ['src/admin/cobranza/cargos/cargos.entry.ts', 'js/admin/cargos'],
  ['src/signin/login/login.entry.css', 'css/login'],
])('%s is served at /%s', (entry, address) => {
  expect(addressOf(entry)).toBe(address);
});
