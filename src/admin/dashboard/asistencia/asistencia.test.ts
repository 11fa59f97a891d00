import { render } from 'lit-html';
import { expect, test, vi } from 'vitest';
import { type Estadisticas, type GrupoCritico, pedirEstadisticas } from '../../comun/datos/estadisticas';
import { desglosar } from './alertas';
import { donas } from './donas';
import { graficaDeGrupos } from './grupos';
import { resumenDePlantel } from './resumen';

vi.mock('chart.js/auto', () => ({ default: undefined }));

/** Reads a card, with what its charts say to those who don't see them. */
function leer(dibujo: unknown): string {
  const lugar = document.createElement('div');
  render(dibujo, lugar);
  const graficas = [...lugar.querySelectorAll('[role=img]')].map((una) => una.getAttribute('aria-label'));
  return [lugar.textContent, ...graficas].join(' ').replace(/\s+/g, ' ');
}

test.each([
  [{ hoy: 85, semana: 80, mes: 75 }, /↑ Mejorando.*80\.0%.*Regular/],
  [{ hoy: 80, semana: 80, mes: 80 }, /→ Estable.*80\.0%.*Excelente/],
  [{ hoy: 0, semana: 60, mes: 59.9 }, /↓ Bajando.*40\.0%.*Crítico/],
  [{ hoy: undefined, semana: 60, mes: 60 }, /^$/],
])('%o is said in words', (asistencia, dice) => {
  expect(leer(resumenDePlantel({ ...asistencia, esDiaNoLaborable: false })).trim()).toMatch(dice);
});

test('a day without school and a figure that nobody has are no absences', () => {
  const dibujo = donas('x', 'Hoy', { hoy: 0, semana: undefined, mes: 79.96, esDiaNoLaborable: true });
  expect(leer(dibujo)).toMatch(
    /Hoy N\/A ?Día no laborable.*Última semana N\/A ?Asistencia.*Último mes 80\.0% ?Asistencia/,
  );
});

const DE_UN_MES = { hoy: 90, semana: 90, mes: 90, esDiaNoLaborable: false };
const UN_MES = { plantel: DE_UN_MES, clases: DE_UN_MES };

test('a school where nobody was expected yet gets no verdict', async () => {
  const ceros = { hoy: 0, semana: 0, mes: 0, esDiaNoLaborable: false };
  const data = { alertasCriticas: {}, asistenciaPlantel: ceros, asistenciaClases: ceros, tendenciaPlantel: [] };
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  document.body.innerHTML = '<b id="alertas-criticas"></b>';
  const estadisticas = await pedirEstadisticas();
  const { plantel } = estadisticas.asistencia;
  const tarjetas = [donas('x', 'Hoy', plantel), resumenDePlantel(plantel), graficaDeGrupos(estadisticas)];
  const texto = [...tarjetas, desglosar(estadisticas)].map(leer).join(' ');
  expect(texto).toContain('Aún no hay asistencia');
  expect(texto).not.toMatch(/Excelente|Crítico|0\.0%/);
});

test('only groups below 70 % are named', () => {
  const grupo = (nombre: string, porcentaje: number) =>
    ({ grado: '1°', grupo: nombre, turno: 'Matutino', porcentaje, esperados: 10, asistencias: 7 }) as GrupoCritico;
  const con = (...plantel: GrupoCritico[]) =>
    leer(graficaDeGrupos({ grupos: { plantel, clases: [] }, asistencia: UN_MES } as unknown as Estadisticas));
  expect(con(grupo('A', 69.96), grupo('B', 70))).toMatch(/1° - A - Matutino/);
  expect(con(grupo('A', 69.96), grupo('B', 70))).not.toMatch(/1° - B/);
  expect(con(grupo('B', 70))).toContain('Todos los grupos tienen asistencia ≥ 70%');
});

test.each([
  [0, [], false, '¡Excelente!'],
  [5, [], false, 'Alertas clases'],
  [6, [{ nombre: '<b>A</b>', grado: '1°', turno: '', plantel: 4, clases: 2 }], true, '<b>A</b>'],
])('%i students at risk', (total, grupos, urge, dice) => {
  document.body.innerHTML = '<b id="alertas-criticas"></b>';
  const texto = leer(desglosar({ alertas: { total, plantel: total, clases: 0, grupos }, asistencia: UN_MES }));
  expect(texto).toContain(dice);
  expect(texto.includes('¡Excelente!')).toBe(total === 0);
  expect(document.querySelector('.is-urgent')?.textContent).toBe(urge ? String(total) : undefined);
});
