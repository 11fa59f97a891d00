import { render } from 'lit-html';
import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import type { Panel, Paso } from '../comun/datos/panel';
import { faltasSabidas, noLlegaron, traerFaltas } from './faltas';
import { tarjetaDeHoy } from './hoy';
import { indicadores } from './indicadores';
import { escribirFecha } from './movimientos';
import { escribirHoras, tonoDe } from './paso';

test.each([
  ['No asistió', 'bad'],
  ['INASISTENCIA', 'bad'],
  ['FALTA', 'bad'],
  ['Asistió', 'ok'],
  ['ENTRADA', 'ok'],
  ['RETRASO', 'warn'],
  ['Llegó tarde', 'warn'],
  ['JUSTIFICADO', 'info'],
])('"%s" is %s', (estado, tono) => {
  expect(tonoDe(estado)).toBe(tono);
});

test('a day and its times are those of the school, however the server writes them', () => {
  expect(['2026-10-13', '2026-10-13T00:00:00.000Z', 'ayer por la tarde', ''].map(escribirFecha)).toEqual([
    '13 oct',
    '13 oct',
    'ayer por l',
    '—',
  ]);
  const horas = ['07:05:00', '2026-10-13T07:05:00.000Z', '1900-01-01 07:05:00', ''];
  expect(escribirHoras(horas, ' ')).toBe('07:05 07:05 07:05');
});

test.each<[Partial<Paso> | undefined, string, string]>([
  [{ estado: 'FALTA' }, 'FALTA', ''],
  [{ estado: 'ASISTENCIA', entrada: '08:29:00' }, 'Entrada: 08:29', 'ASISTENCIA'],
  [{ estado: 'RETARDO', entrada: '08:59', salida: '14:34' }, 'Salida: 14:34', 'RETARDO · Entrada: 08:59'],
  [{ estado: 'ASISTENCIA' }, 'ASISTENCIA', 'Estuvo en clase. No hay registro de su hora de entrada.'],
  [undefined, 'Sin registro', 'Ese día no se detectó actividad'],
])('of a day like %o the news stands first: %s', (paso, titular, detalle) => {
  const hoy = paso && { estado: '', fecha: '', entrada: '', salida: '', tipo: '', ...paso };
  render(tarjetaDeHoy({ dia: '2026-10-13', hoy } as Panel), document.body);
  expect(document.querySelector('#today-content strong')?.textContent).toBe(titular);
  expect(document.querySelector('#today-content p')?.textContent).toBe(detalle);
});

test('an attendance that nobody knows is no zero', () => {
  abrirPagina('https://secundaria7.tesmor.example/tutor/dashboard.html');
  render(
    indicadores({ plantel: { mes: 0 }, clases: {} } as Panel, () => {}),
    document.body,
  );
  const cifras = [...document.querySelectorAll('.figure')].map(({ id, textContent }) => `${id} ${textContent}`);
  expect(cifras).toEqual([
    'stat-plantel-semana —',
    'stat-plantel-mes 0%',
    'stat-retardos —',
    'stat-faltas —',
    'stat-clases-hoy —',
    'stat-clases-semana —',
    'stat-clases-mes —',
  ]);
});

test('a refusal that comes late does not hide what the school has said since', async () => {
  const preguntas: ((respuesta: Response) => void)[] = [];
  vi.stubGlobal('fetch', () => new Promise((contestar) => preguntas.push(contestar)));
  const [una, otra] = [traerFaltas(), traerFaltas()];
  preguntas[1]?.(Response.json({ success: true, resumen: { Retardos_Mes: 2, Faltas_Mes: 1 } }));
  await otra;
  preguntas[0]?.(Response.json({ success: false }, { status: 503 }));
  await una;
  expect([faltasSabidas(), noLlegaron()]).toEqual([{ retardos: 2, faltas: 1 }, false]);
});
