import { expect, test } from 'vitest';
import { leerEntrada } from '../comun/datos/agenda';
import { leerClaseSemanal } from '../comun/datos/horario';
import { cambiarMes, estado, eventosDelDia, eventosQueEmpiezan, suspensionDelDia } from './estado';
import { semanasDe } from './mes';
import { proximosEventos } from './paneles';

test.each([
  [2026, 1, 5, '26/1 - 1/3'], // begins on a Sunday
  [2027, 1, 4, '1/2 - 28/2'],
  [2026, 7, 6, '27/7 - 6/9'],
])('the grid of %i, month %i, has %i weeks: %s', (ano, mes, cuantas, tramo) => {
  const semanas = semanasDe(new Date(ano, mes, 1));
  const extremos = [semanas[0]?.[0], semanas.at(-1)?.[6]].map((dia) => dia && `${dia.getDate()}/${dia.getMonth() + 1}`);
  expect([semanas.length, extremos.join(' - ')]).toEqual([cuantas, tramo]);
});

test('the month after one of 31 days is the next one', () => {
  estado.mes = new Date(2027, 0, 31);
  cambiarMes(1);
  expect(estado.mes).toEqual(new Date(2027, 1, 1));
});

test('today’s events and those of the next thirty days are ahead, on the day that their text names', () => {
  const eventos = ['2026-03-15', '2026-03-16', '2026-03-16T00:00:00.000Z', '2026-04-15', '2026-04-16', ''];
  const ahora = new Date(2026, 2, 16, 18);
  expect(
    proximosEventos(
      eventos.map((Fecha_Inicio) => ({ Fecha_Inicio })),
      ahora,
    ),
  ).toEqual(eventos.slice(1, 4).map((Fecha_Inicio) => ({ Fecha_Inicio })));
});

test.each(['2026-10-13T09:30:00', '2026-10-13T09:30:00.000Z', '2026-10-13 09:30:00-06:00'])(
  'an entry of %s starts on the day and at the hour that the text shows',
  (Fecha_Inicio) => {
    expect(leerEntrada({ Fecha_Inicio })).toMatchObject({ fecha: '2026-10-13', hora: '09:30' });
  },
);

test('a class is off from today until its school year begins, unless it has been opened', () => {
  estado.llegado = {};
  const libres = ['', 'ACTIVA'].map((estadoClase) => {
    const clase = leerClaseSemanal({ Inicio_Ciclo: '9999-08-31T00:00:00', estadoClase });
    return ['2026-07-01', '9999-08-28', '9999-08-31'].map((fecha) => suspensionDelDia(fecha, clase)?.Titulo);
  });
  expect(libres).toEqual([
    [undefined, 'vacaciones', undefined],
    [undefined, undefined, undefined],
  ]);
});

test('a class is off on all days of a holiday, and while its own grade is out', () => {
  const eventos = [
    { Titulo: 'Receso', Tipo_Evento: 'VACACIONES', Fecha_Inicio: '2026-10-15T00:00:00.000Z', Fecha_Fin: '2026-10-16' },
    { Titulo: 'Museo', Tipo_Evento: 'SUSPENSION', Fecha_Inicio: '2026-10-20', Id_Grado: '1' },
    { Titulo: 'Feria', Tipo_Evento: 'EVENTO', Fecha_Inicio: '2026-10-21' },
  ];
  estado.llegado = { eventos };
  const [deTercero, dePrimero] = ['3', '1'].map((Id_Grado) => leerClaseSemanal({ Id_Grado }));
  const libres = (clase?: typeof deTercero) =>
    ['14', '15', '16', '17', '20', '21'].filter((dia) => suspensionDelDia(`2026-10-${dia}`, clase));
  expect([libres(), libres(deTercero), libres(dePrimero)]).toEqual([
    ['15', '16'],
    ['15', '16'],
    ['15', '16', '20'],
  ]);
  expect([eventosDelDia('2026-10-16').length, eventosQueEmpiezan('2026-10-16').length]).toEqual([1, 0]);
});
