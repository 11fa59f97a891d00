import { expect, test, vi } from 'vitest';
import { escucharEscritorio, preguntarAlEscritorio } from './escritorio';
import { simularEscritorio } from './simuladores/escritorio';

test('each listener gets its own kind, as object or text, until it stops', () => {
  const { decir } = simularEscritorio();
  const alCapturar = vi.fn();
  const alNoEntender = vi.fn();
  const dejarDeEscuchar = escucharEscritorio('BIO_RESULT', alCapturar, alNoEntender);
  decir({ accion: 'BIO_RESULT', success: true });
  decir('{"accion":"BIO_RESULT","success":false}');
  decir({ tipo: 'BIO_RESULT' });
  decir('null');
  decir('{"accion":');
  dejarDeEscuchar();
  decir({ accion: 'BIO_RESULT', success: true });
  expect(alCapturar.mock.calls.map(([{ success }]) => success)).toEqual([true, false]);
  expect(alNoEntender).toHaveBeenCalledOnce();
});

test('a question gets the first answer of its kind, or none in time', async () => {
  vi.useFakeTimers();
  const preguntar = () => preguntarAlEscritorio({ accion: 'BIO_CHECK_DEVICE' }, 'BIO_DEVICE_STATUS', 3000);
  simularEscritorio();
  const respuesta = preguntar();
  await vi.advanceTimersByTimeAsync(10);
  expect(await respuesta).toMatchObject({ deviceConnected: true });

  simularEscritorio({ respuestas: { BIO_CHECK_DEVICE: [] } });
  const silencio = preguntar();
  await vi.advanceTimersByTimeAsync(3000);
  expect(await silencio).toBeUndefined();
});
