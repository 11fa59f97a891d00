import { expect, test } from 'vitest';
import { botonPorId, campoPorId, porId } from '../../../../runtime/elementos';
import { type Horario, leerEstado } from '../../datos/horarios';
import { prepararAjuste } from './ajuste';
import { anticipar, esPosible, mover, movimientoDe } from './calculo';
import { tarjetaDeAjuste } from './marcado';
import { AJUSTES } from './palabras';

const HORAS = ['Hora_Entrada', 'Hora_Salida'] as const;
const estado = leerEstado({ Hora_Entrada_Actual: '07:00:00', Hora_Salida_Actual: '14:00:00' }, '1', HORAS);

test('a record without times of its own is as it is in force', () => {
  expect(movimientoDe(estado)).toEqual({ inicio: 0, fin: 0 });
});

test('new times count from the own ones, so that an adjustment replaces the one before', () => {
  const ajustado = leerEstado(
    {
      Hora_Entrada_Original: '1900-01-01T07:00:00',
      Hora_Salida_Original: '',
      Hora_Entrada_Actual: '07:07:00',
      Hora_Salida_Actual: '14:00:00',
    },
    '1',
    HORAS,
  );
  const movimiento = movimientoDe(ajustado);
  expect(movimiento).toEqual({ inicio: 7, fin: 0 });
  expect(mover(ajustado, { ...movimiento, fin: 30 })).toEqual({ inicio: 427, fin: 870 });
});

test.each([
  [0, 0, '07:00 a 14:00', 'Sin cambios (horario original)', true],
  [10, 0, '07:10 a 14:00', 'Cambios: Entrada atrasada 10 min', true],
  [-360, 15, '01:00 a 14:15', 'Cambios: Entrada adelantada 360 min, Salida atrasada 15 min', true],
  [300, -300, 'Horario inválido', 'La entrada debe ser antes que la salida', false],
  [0, 600, '07:00 a 23:59', 'Cambios: Salida atrasada 600 min', false],
])('entry %i and exit %i minutes: %s', (inicio, fin, horas, cambios, posible) => {
  expect(anticipar(estado, { inicio, fin }, AJUSTES.plantel)).toMatchObject({ horas, cambios });
  expect(esPosible(mover(estado, { inicio, fin }))).toBe(posible);
});

test('nothing can be applied to a record until it is known how it stands, and a late answer is nobody’s', async () => {
  document.body.innerHTML = tarjetaDeAjuste(AJUSTES.plantel).markup;
  const respuestas = new Map<string, () => void>();
  const ajustados: string[][] = [];
  const ajuste = prepararAjuste<Horario>({
    palabras: AJUSTES.plantel,
    llamar: ({ id }) => `Horario ${id}`,
    horasDe: () => ['07:00', '14:00'],
    pedirEstado: (id) => new Promise((listo) => respuestas.set(id, () => listo({ ...estado, id }))),
    ajustar: async (...pedido) => ajustados.push(pedido),
    restaurar: async () => {},
    alCambiar: () => {},
  });
  const horarios = ['1', '2'].map((id) => ({ id }) as Horario);
  const eleccion = porId('horario-plantel-select', HTMLSelectElement);
  const elegir = (id: string) => {
    eleccion.focus();
    eleccion.value = id;
    eleccion.dispatchEvent(new Event('change'));
  };
  const contestar = async (id: string) => {
    respuestas.get(id)?.();
    await new Promise((listo) => setTimeout(listo));
  };
  const panel = () => porId('ajuste-plantel-container').textContent?.trim() ?? '';

  ajuste.ofrecer(horarios);
  expect(eleccion.length).toBe(1); // a large school has thousands of them, and nobody has reached for one yet
  elegir('1');
  await contestar('1');
  expect(panel()).toContain('Horario 1');
  elegir('2');
  expect(panel()).toBe('');
  elegir('1');
  elegir('2');
  await contestar('1');
  expect(panel()).toBe('');
  await contestar('2');
  expect(panel()).toContain('Horario 2');

  const entrada = campoPorId('adelanto-inicio');
  expect(panel()).not.toContain('cada semana');
  entrada.value = '30';
  entrada.dispatchEvent(new Event('input'));
  expect(panel()).toContain('Vale cada semana, hasta que pulses «Restaurar».');
  botonPorId('btn-aplicar-cambios-plantel').click();
  expect(ajustados).toEqual([['2', '07:30', '14:00']]);

  ajuste.ofrecer(horarios.slice(0, 1));
  expect([eleccion.value, panel()]).toEqual(['', '']);
});
