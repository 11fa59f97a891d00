import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { type EstadoHoy, registrosEnEspera } from '../comun/datos/asistencias';
import { mantenerBotonesAlDia } from './arranque';
import { actualizarEstadoBotones, type Boton, conEstadoHoy, conGuardadas, type Guardadas } from './botones';
import pagina from './escaner.page';
import { revisarSalida, salidaAnticipada } from './margen-salida';
import { contextoDe, entregar } from './registro';
import { mostrarResultado } from './resultado';

const NADA: EstadoHoy = {
  tieneEntrada: false,
  horaIngreso: '',
  tieneEntradaPlantel: false,
  tieneSalida: false,
  horaSalida: '',
};
const ENTRO = { ...NADA, tieneEntrada: true, horaIngreso: '07:02' };
const texto = ({ motivo, insignia }: Boton) => [motivo, insignia].filter(Boolean).join(' | ');

test.each<[string, Guardadas, EstadoHoy | undefined, entrada: string, salida: string]>([
  ['nothing yet', {}, NADA, '', 'Primero debes marcar tu entrada'],
  ['entered', {}, ENTRO, 'Ya registraste tu entrada hoy | Registrada: 07:02', ''],
  ['entered at the gate, and expected in a class', {}, { ...NADA, tieneEntradaPlantel: true }, '', ''],
  [
    'entered at an unknown hour',
    {},
    { ...ENTRO, horaIngreso: '' },
    'Ya registraste tu entrada hoy | Ya registrada',
    '',
  ],
  [
    'left',
    {},
    { ...ENTRO, tieneSalida: true, horaSalida: '14:01' },
    'Ya registraste tu entrada hoy | Registrada: 07:02',
    'Ya registraste tu salida hoy | Registrada: 14:01',
  ],
  [
    'an exit without an entry',
    {},
    { ...NADA, tieneSalida: true, horaSalida: '14:01' },
    '',
    'Primero debes marcar tu entrada | Registrada: 14:01',
  ],
  [
    'a kept entry, no network',
    { ENTRADA: '07:00' },
    undefined,
    'Entrada guardada offline | ⚡ Guardada offline: 07:00',
    '',
  ],
  [
    'a kept entry that the school has not got',
    { ENTRADA: '07:00' },
    NADA,
    'Entrada guardada offline | ⚡ Guardada offline: 07:00',
    'Primero debes marcar tu entrada',
  ],
  [
    'a kept exit',
    { SALIDA: '14:00' },
    ENTRO,
    'Ya registraste tu entrada hoy | Registrada: 07:02',
    'Salida guardada offline | ⚡ Guardada offline: 14:00',
  ],
])('buttons with %s', (_, guardadas, hoy, entrada, salida) => {
  const delTelefono = conGuardadas({ ENTRADA: {}, SALIDA: {} }, guardadas);
  const { ENTRADA, SALIDA } = hoy ? conEstadoHoy(delTelefono, guardadas, hoy) : delTelefono;
  expect([texto(ENTRADA), texto(SALIDA)]).toEqual([entrada, salida]);
});

test('a kept check-in that is gone leaves its button free, one that the school has does not', () => {
  const botones = conGuardadas(
    { ENTRADA: { motivo: 'Ya registraste tu entrada hoy' }, SALIDA: {} },
    { SALIDA: '14:00' },
  );
  expect(conGuardadas(botones, {})).toEqual({ ENTRADA: { motivo: 'Ya registraste tu entrada hoy' }, SALIDA: {} });
});

test('a page that the phone kept overnight lets its student in again, also without a network', async () => {
  document.body.innerHTML = pagina.body.markup;
  mantenerBotonesAlDia();
  const entrada = document.querySelector<HTMLButtonElement>('#btn-entrada');
  vi.useFakeTimers({ now: new Date('2026-10-13T14:05:00'), toFake: ['Date'] });
  vi.stubGlobal('fetch', async () => Response.json({ success: true, ...ENTRO }));
  await actualizarEstadoBotones();
  expect(entrada?.disabled).toBe(true);
  mostrarResultado('exito', 'Salida registrada');

  vi.setSystemTime(new Date('2026-10-14T06:50:00'));
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  document.dispatchEvent(new Event('visibilitychange'));
  expect(entrada?.disabled).toBe(false);
  expect(entrada?.closest('.hidden')).toBeNull();
});

test.each([
  ['Miércoles', '14:00', '13:49', /a las 14:00\. .* a partir de las 13:50\.$/],
  ['miercoles', '14:00:00', '13:50', undefined],
  ['Miércoles', '00:05', '00:00', undefined],
  ['Miércoles', 'mediodía', '08:00', undefined],
  ['Martes', '14:00', '08:00', undefined],
])('leaving on a Wednesday with %s until %s at %s', (dia, salida, hora, aviso) => {
  const motivo = salidaAnticipada([{ dia, salida }], new Date(`2026-10-14T${hora}:00`));
  if (aviso) expect(motivo).toMatch(aviso);
  else expect(motivo).toBeUndefined();
});

test('on a wifi that brings no answer nobody waits long to leave', async () => {
  const plazo = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort());
  vi.stubGlobal('fetch', (_: string, { signal }: RequestInit) =>
    signal?.aborted ? Promise.reject(signal.reason) : new Promise(() => {}),
  );
  expect(await revisarSalida()).toBeUndefined();
  expect(plazo).toHaveBeenCalledWith(3000);
});

test.each([
  [btoa('{"p":"ENTRADA_CLASE"}'), 'CLASE'],
  [btoa('{"p":"SALIDA_PLANTEL"}'), 'PLANTEL'],
  [btoa('{"p":"CLASE"}'), 'CLASE'],
  [btoa('{"x":1}'), 'PLANTEL'],
  [btoa('null'), 'PLANTEL'],
  ['https://example.org', 'PLANTEL'],
])('%s registers in %s', (codigo, contexto) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  expect(contextoDe(codigo)).toBe(contexto);
});

test('a phone that is put away while a check-in is on its way keeps it until the school has it', async () => {
  abrirPagina('https://orvic318.tesmor.example/alumnos/escaner.html', {
    tesmor_cached_student: JSON.stringify({ alumno: { Id_Alumnado: 57 } }),
  });
  let contestar: (respuesta: Response) => void = () => {};
  const respuesta = new Promise<Response>((listo) => {
    contestar = listo;
  });
  vi.stubGlobal('fetch', () => respuesta);
  const registro = { qrData: 'x', tipoMovimiento: 'ENTRADA', contexto: 'CLASE', webauthnVerificado: false } as const;
  const entrega = entregar({ ...registro, webauthnCredentialId: null, deviceId: null }, Date.now());
  expect(registrosEnEspera()).toHaveLength(0);
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  document.dispatchEvent(new Event('visibilitychange'));
  expect(registrosEnEspera()).toHaveLength(1);
  contestar(Response.json({ success: true, message: 'Entrada registrada' }));
  expect(await entrega).toMatchObject({ tipo: 'registrada' });
  expect(registrosEnEspera()).toHaveLength(0);
});
