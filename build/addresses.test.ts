import { expect, test } from 'vitest';
import { addressOf, servedTwice } from './addresses.mts';

test.each([
  ['src/runtime/entradas/tesmor-utils.entry.ts', 'js/tesmor-utils'],
  ['src/runtime/entradas/lib/tesmor-bridge.entry.ts', 'js/lib/tesmor-bridge'],
  ['src/runtime/trabajador/service-worker.entry.ts', 'service-worker'],
  ['src/shell/layout-common/layout-common.entry.ts', 'js/layout-common'],
  ['src/signin/login/login.entry.ts', 'js/login'],
  ['src/profesor/pase-lista/pase-lista.entry.ts', 'js/profesor/pase-lista'],
  ['src/admin/cobranza/cargos/cargos.entry.ts', 'js/admin/cargos'],
  ['src/signin/login/login.entry.css', 'css/login'],
  ['src/profesor/offline/barra/offline-mobile.entry.css', 'css/profesor/offline-mobile'],
  ['src/alumno/tecnicas-estudio/tecnicas-estudio.entry.css', 'css/tecnicas-estudio'],
  ['src/brivanta/aula/aula.entry.ts', 'brivanta/js/aula'],
  ['src/brivanta/aula/aula.entry.css', 'brivanta/css/aula'],
  ['src/velmar-app/trabajador/service-worker.entry.ts', 'velmar/service-worker'],
  ['src/velmar-app/agenda/agenda.entry.css', 'velmar/agenda'],
  ['src/assistant/tour/tour.entry.ts', 'js/tour'],
  ['src/admin/export-excel/export-excel.server.ts', 'servidor/export-excel'],
])('%s is served at /%s', (entry, address) => {
  expect(addressOf(entry)).toBe(address);
});

test('two entries at one address are refused, and a script beside its style sheet is not', () => {
  const entries = ['src/admin/uno/uno.entry.ts', 'src/admin/uno/uno.entry.css', 'src/admin/dos/uno.entry.css'];
  expect(servedTwice(entries)).toEqual([
    expect.stringContaining('src/admin/dos/uno.entry.css: is served at /css/admin/uno.css, and so is src/admin/uno/'),
  ]);
});
