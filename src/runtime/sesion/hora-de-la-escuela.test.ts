import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ahoraEscrito, enLaEscuela } from '../formato/en-la-escuela';
import { hoy } from '../formato/fecha';
import { formatearHoraCorta } from '../formato/hora';
import { abrirPagina } from '../pagina-de-prueba';
import { CLAVE } from './claves';
import { sesionCompartida } from './compartida';
import { ahoraSinVolver, aprenderLaHora, ponerEnHora } from './hora-de-la-escuela';

const MINUTO = 60_000;
const AQUI = 'https://orvic318.tesmor.example/alumnos/dashboard.html';
const ahora = () => `${hoy()} ${formatearHoraCorta(enLaEscuela())}`;

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:20:00'), toFake: ['Date'] });
});
afterEach(() => {
  Object.assign(window, { _tesmorDesvio: undefined, _tesmorAtraso: undefined });
});

/** Has the server answer after so many minutes of waiting, by a clock so many minutes ahead of this device's. */
async function contestar(adelanto: number, espera = 0, tenantTimezone = 'America/Mexico_City') {
  const pedida = Date.now();
  vi.setSystemTime(pedida + espera * MINUTO);
  const headers = { Date: new Date(pedida + adelanto * MINUTO).toUTCString() };
  await aprenderLaHora('/api/user', Response.json({ tenantTimezone }, { headers }), pedida);
}

/** Opens the next page on the same device. */
const abrirOtra = () => {
  window._tesmorDesvio = undefined;
  ponerEnHora();
};

test.each([
  ['is right', 0, 'America/Mexico_City', '2026-10-13 10:20'],
  ['stands in Cancún, at a school in Tijuana', 0, 'America/Tijuana', '2026-10-13 09:20'],
  ['is a day ahead', -24 * 60, 'America/Mexico_City', '2026-10-12 10:20'],
  ['is half an hour slow, at a school in Cancún', 30, 'America/Cancun', '2026-10-13 11:50'],
  ['knows no such zone', 5, 'America/Atlantis', '2026-10-13 10:25'],
])('a device that %s shows the hour of the school, also on its next page', async (_, adelanto, zona, hora) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  abrirPagina(AQUI);
  ponerEnHora();
  await contestar(adelanto, 0, zona);
  expect(ahora()).toBe(hora);
  abrirOtra();
  expect(ahora()).toBe(hora);
});

test('an answer that took minutes makes no clock wrong, nor does one without its hour', async () => {
  abrirPagina(AQUI);
  await contestar(2, 5);
  expect(ahora()).toBe('2026-10-13 10:25');
  await aprenderLaHora('/api/x', Response.json({}), Date.now());
  expect(ahora()).toBe('2026-10-13 10:25');
});

test('a clock that somebody has set right since is believed again', async () => {
  abrirPagina(AQUI);
  await contestar(-24 * 60);
  vi.setSystemTime(new Date('2026-10-12T10:30:00'));
  abrirOtra();
  expect(ahora()).toBe('2026-10-12 10:30');
  vi.setSystemTime(new Date('2026-10-12T10:10:00'));
  abrirOtra();
  expect(ahora()).toBe('2026-10-12 10:10');
});

test.each([
  ['is right', 0, 5, 5],
  ['is right, and is set back two hours,', 0, -120, 0],
  ['is an hour slow, and is set back two more,', 60, -120, 0],
  ['is an hour fast, and is put right,', -60, -60, -60],
  ['is an hour fast, and is set back two,', -60, -120, -60],
])('a clock that %s says nothing earlier than the last answer, also on the next page', async (_, adelanto, a, dice) => {
  abrirPagina(AQUI);
  const oido = Date.now();
  await contestar(adelanto);
  vi.setSystemTime(oido + a * MINUTO);
  abrirOtra();
  expect(Math.round((ahoraSinVolver() - oido) / MINUTO)).toBe(dice);
});

test('summer time begins without a network, too', async () => {
  abrirPagina(AQUI);
  vi.setSystemTime(new Date('2026-03-06T10:20:00'));
  await contestar(0, 0, 'America/Tijuana');
  expect(ahora()).toBe('2026-03-06 08:20');
  vi.setSystemTime(new Date('2026-03-09T10:20:00'));
  abrirOtra();
  expect(ahora()).toBe('2026-03-09 09:20');
});

test('summer time that ends here doesn’t count for a school that has none, though this clock is a day ahead', async () => {
  abrirPagina(AQUI);
  vi.setSystemTime(new Date('2022-10-30T20:00:00'));
  await contestar(-24 * 60, 0, 'America/Cancun');
  expect(ahora()).toBe('2022-10-29 21:00');
});

test('the server is asked for the zone once, and again at another school', async () => {
  abrirPagina(AQUI, { [CLAVE.institucion]: 'orvic318' });
  const pedidas = vi.fn(() => contestar(0));
  vi.stubGlobal('fetch', pedidas);
  ponerEnHora();
  await Promise.all([sesionCompartida().enHora?.(), sesionCompartida().enHora?.()]);
  expect(pedidas).toHaveBeenCalledOnce();
  abrirOtra();
  await sesionCompartida().enHora?.();
  expect(pedidas).toHaveBeenCalledOnce();
  localStorage.setItem(CLAVE.institucion, 'tolmera');
  await sesionCompartida().enHora?.();
  expect(pedidas).toHaveBeenCalledTimes(2);
});

test.each([
  ['names no zone', () => Response.json({ success: true })],
  ['refuses them', () => Response.json({ success: false }, { status: 401 })],
  ['names a zone that the device does not know', () => Response.json({ tenantTimezone: 'America/Atlantis' })],
])('a server that %s keeps nobody waiting again, until somebody else signs in', async (_, contestacion) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  abrirPagina(AQUI, { [CLAVE.institucion]: 'orvic318', [CLAVE.cambioDePersona]: 'Ana' });
  const pedidas = vi.fn(() => aprenderLaHora('/api/user', contestacion(), Date.now()));
  vi.stubGlobal('fetch', pedidas);
  for (const [quien, veces] of [
    ['Ana', 1],
    ['Ana', 1],
    ['Luis', 2],
  ] as const) {
    localStorage.setItem(CLAVE.cambioDePersona, quien);
    abrirOtra();
    await sesionCompartida().enHora?.();
    expect(pedidas).toHaveBeenCalledTimes(veces);
  }
});

test.each([0, 120, -120])(
  'a moment that the server names is the same on a device that is %i minutes slow',
  async (atraso) => {
    abrirPagina(AQUI);
    await contestar(atraso, 0, 'America/Tijuana');
    expect(formatearHoraCorta('2026-10-13T15:10:00Z')).toBe('08:10');
    expect(formatearHoraCorta(ahoraEscrito())).toBe(formatearHoraCorta(enLaEscuela()));
  },
);
