import { expect, test, vi } from 'vitest';
import { simularEscritorio } from '../plataforma/simuladores/escritorio';
import { clienteDeEscritorio } from './cliente';

const { iniciarCapturaHuella, verificarDispositivoBiometrico } = clienteDeEscritorio;

test('outside the Windows app there is no reader, and a capture fails at once', async () => {
  const alAvanzar = vi.fn();
  iniciarCapturaHuella('A1', 1, alAvanzar);
  expect(alAvanzar.mock.calls).toEqual([
    [{ status: 'ERROR', mensaje: 'Hardware biométrico requiere Tesmor Desktop.' }],
  ]);
  expect(await verificarDispositivoBiometrico()).toMatchObject({ conectado: false });
});

test('a capture reports its progress until it is complete', () => {
  const { decir, llamadas } = simularEscritorio();
  const avance: (string | undefined)[] = [];
  iniciarCapturaHuella('A1', 2, ({ status }) => avance.push(status));
  for (const status of ['COLOQUE_DEDO', 'LEYENDO', 'COMPLETO', 'LEYENDO'])
    decir({ accion: 'BIO_CAPTURE_EVENT', status });
  expect(llamadas).toEqual([{ operacion: 'BIO_START_CAPTURE', datos: { alumnoId: 'A1', numeroHuella: 2 } }]);
  expect(avance).toEqual(['COLOQUE_DEDO', 'LEYENDO', 'COMPLETO']);
});

test('a silent reader counts as not connected after three seconds', async () => {
  vi.useFakeTimers();
  simularEscritorio({ respuestas: { BIO_CHECK_DEVICE: [] } });
  const estado = verificarDispositivoBiometrico();
  await vi.advanceTimersByTimeAsync(3000);
  expect(await estado).toMatchObject({ conectado: false });
});
