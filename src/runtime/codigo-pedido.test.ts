import { beforeEach, expect, test, vi } from 'vitest';
import { pedidoRecordado, recordarPedido } from './codigo-pedido';
import { simularTelefono } from './plataforma/simuladores/telefono';
import { CLAVE } from './sesion/claves';
import { guardarLocal } from './sesion/local';

const otraPagina = () => history.replaceState(null, '');
const otroNavegador = () => sessionStorage.clear();

beforeEach(() => {
  vi.useFakeTimers();
  otraPagina();
  otroNavegador();
  localStorage.clear();
  globalThis.TesmorTelefono = undefined;
});

test.each([
  ['who comes back from another page', 'pin', otraPagina, true],
  ['whose phone has closed the browser meanwhile', 'pin', otroNavegador, true],
  ['who takes longer than the code is good for', 'pin', () => vi.advanceTimersByTime(10 * 60_000), false],
  ['who had yet to sign in, after a reload', 'activacion', () => {}, true],
  ['who had yet to sign in, on another page', 'activacion', otraPagina, false],
] as const)('a code that was asked for: %s', (_, tramite, pasa, sigue) => {
  recordarPedido(tramite, { mensaje: 'Enviado' });
  pasa();
  expect(pedidoRecordado(tramite)).toEqual(sigue ? { mensaje: 'Enviado' } : undefined);
});

test.each(['pin', 'activacion'] as const)(
  'the phone app asks for the code of %s again, on its first page',
  (tramite) => {
    simularTelefono();
    const cerrarLaApp = () => {
      otraPagina();
      otroNavegador();
    };
    recordarPedido(tramite, { mensaje: 'Enviado' });
    cerrarLaApp();
    expect(pedidoRecordado(tramite)).toEqual({ mensaje: 'Enviado' });
    recordarPedido(tramite);
    cerrarLaApp();
    expect(pedidoRecordado(tramite)).toBeUndefined();
  },
);

test('a code that was used is not asked for again by an earlier page', () => {
  recordarPedido('pin', { mensaje: 'Enviado' });
  const deAntes = history.state;
  otraPagina();
  recordarPedido('pin');
  history.replaceState(deAntes, '');
  expect(pedidoRecordado('pin')).toBeUndefined();
});

test('the next person on the device is not asked for the code', () => {
  recordarPedido('pin', { mensaje: 'Enviado' });
  otraPagina();
  guardarLocal(CLAVE.cambioDePersona, '2');
  expect(pedidoRecordado('pin')).toBeUndefined();
});
