/*
 * Checks the hours at the gate: opening, changing, adjusting, restoring and closing them, and
 * taking them from a file. Much of it guards one rule, that attendance already counted must not
 * shift when the hours change. Three tests share the server opened here; the two that depend on a
 * certain weekday open their own with its own clock. The last test needs Wednesday free for class
 * 2 B, which holds only because the first test's refused batch left nothing behind.
 */
import { expect, test } from 'vitest';
import { sumarDias } from '../../reloj';
import { abrirPrueba } from '../../servidor-de-prueba';
import { accesoDe } from '../../tienda/asistencia/asistencia';
import { contarJornadas } from '../../tienda/asistencia/jornada';

const servidor = await abrirPrueba();
const control = servidor.como('control', 'personal');
const { tienda } = control;

const clase = { Id_Grado: '2', Id_Grupo: 'B', Id_Turno: 'MAT' };
const jornada = { ...clase, Hra_Entrada: '07:00', Hra_Salida: '14:00' };
/**
 * Picks by grade alone, so the first test counts on grade 2 having no hours before it opens some.
 */
const suyas = async () => {
  const { data } = await control.pedir('GET', '/api/horarios');
  return data.filter((uno: typeof clase) => uno.Id_Grado === '2');
};

test('a class has its hours on a day once, and several days are taken all or none', async () => {
  const abrir = (...Dias: string[]) => control.pedir('POST', '/api/horarios', { ...jornada, Dias });
  expect(await abrir('Lunes', 'Martes')).toMatchObject({ success: true });
  // Wednesday is free, but Tuesday is taken, so neither may be opened; the count below proves it.
  expect(await abrir('Miércoles', 'Martes')).toMatchObject({
    estado: 409,
    message: 'El grupo 2 B ya tiene horario el martes.',
  });
  const [lunes, ...demas] = await suyas();
  expect(demas).toHaveLength(1);
  // No tolerance or limit was sent, so an entry at 07:00 gets 15 minutes and half an hour.
  expect(lunes).toMatchObject({ Tolerancia: '07:15:00', Hra_Limite: '07:30:00', Tiene_Adelantos: 0 });
  // A change of day meets the same rule as a new entry: Tuesday already has its hours.
  const aMartes = { ...jornada, DiaSem: 'Martes' };
  expect(await control.pedir('PUT', `/api/horarios/${lunes.Id_Horario}`, aMartes)).toMatchObject({ estado: 409 });
});

test('tolerance and limit move with the entry; own times come back, and the past stays as it was', async () => {
  const [alumno] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  const martes = [...tienda.horariosPlantel.values()].find(
    ({ Id_Grado, Id_Grupo, Dia_Semana }) => Id_Grado === '1' && Id_Grupo === 'A' && Dia_Semana === 'Martes',
  );
  if (!alumno || !martes) throw new Error('nobody there');
  const { Id_Horario } = martes;
  // The sixth of October 2026 is a Tuesday, so this day would show it if a change of Tuesday's
  // hours reached back.
  const haceUnaSemana = () => accesoDe(tienda, alumno, '2026-10-06');
  const antes = haceUnaSemana();
  // Sends whole timestamps as a time picker may give them; only the hour counts, not the date in
  // 1900.
  const ajustar = (entrada: string) =>
    control.pedir('POST', `/api/horarios/ajustar/${Id_Horario}`, {
      nuevaEntrada: `1900-01-01T${entrada}:00`,
      nuevaSalida: '1900-01-01T12:50:00',
    });
  // The second adjustment starts from the regular hours as well. Tolerance and limit keep their
  // distance of 10 and 20 minutes, so an entry at 07:30 gives 07:40 and 07:50.
  await ajustar('08:00');
  await ajustar('07:30');
  const { data } = await control.pedir('GET', '/api/horarios');
  expect(data.find((uno: typeof martes) => uno.Id_Horario === Id_Horario)).toMatchObject({
    Hra_Entrada: '07:30:00',
    Tolerancia: '07:40:00',
    Hra_Limite: '07:50:00',
    Tiene_Adelantos: 1,
  });
  expect(haceUnaSemana()).toEqual(antes);
  const propia = { Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT', DiaSem: 'Martes', Hra_Entrada: '07:00' };
  // Changes the regular hours while the adjustment is in force. The limit of 07:25 lies 25 minutes
  // after 07:00, so the adjusted entry of 07:30 now has its limit at 07:55. Entry and exit stay
  // adjusted until the restore below.
  const conOtroLimite = {
    ...propia,
    Hra_Salida: martes.original?.Hra_Salida,
    Tolerancia: '07:10',
    Hra_Limite: '07:25',
  };
  await control.pedir('PUT', `/api/horarios/${Id_Horario}`, conOtroLimite);
  const movido = { Hra_Entrada: '07:30', Hra_Limite: '07:55', Hra_Salida: '12:50' };
  expect(tienda.horariosPlantel.get(Id_Horario)).toMatchObject(movido);
  await control.pedir('POST', `/api/horarios/restaurar/${Id_Horario}`);
  expect(await control.pedir('GET', `/api/horarios/estado/${Id_Horario}`)).toMatchObject({
    data: { Hora_Entrada_Actual: '07:00:00', Tiene_Cambios_Aplicados: 0 },
  });
});

test('new hours at the gate count from the next day that begins with them, changed and closed ones leave the past as it was', async () => {
  const servidor = await abrirPrueba('2026-10-17T10:20:00'); // a Saturday
  const { tienda, pedir } = servidor.como('control', 'personal');
  const clase = { Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' };
  const alumnos = tienda.alumnosDe(clase);
  // Counts each day separately, so that a shift between two days can't cancel out in a sum. Dates
  // in this form compare correctly as text.
  const dias = (desde: string, hasta: string) => {
    const fechas: string[] = [];
    for (let dia = desde; dia <= hasta; dia = sumarDias(dia, 1)) fechas.push(dia);
    return fechas.map((fecha) => contarJornadas(tienda, alumnos, [fecha]));
  };
  const [primero, ayer, hoy] = ['2026-08-24', '2026-10-16', '2026-10-17'];
  const antes = dias(primero, ayer);
  const horas = { ...clase, Hra_Entrada: '07:00', Hra_Salida: '14:00' };
  // It is 10:20, and a day that opens at 07:00 has already begun, so these hours can't count
  // today.
  const abrir = () => pedir('POST', '/api/horarios', { ...horas, Dias: ['Sábado'] });
  const delDia = async (dia: string) => {
    const { data } = await pedir('GET', '/api/horarios');
    return data.find((una: typeof clase & { Dia_Semana: string }) => una.Id_Grado === '1' && una.Dia_Semana === dia);
  };
  expect(await abrir()).toMatchObject({ success: true });
  const sabado = await delDia('Sábado');
  // Changing the new hours on the same Saturday must not make them count today either.
  await pedir('PUT', `/api/horarios/${sabado.Id_Horario}`, { ...horas, DiaSem: 'Sábado', Hra_Salida: '13:00' });
  expect(dias(hoy, hoy)).toMatchObject([{ total: 0 }]);
  // Tuesday is changed and Thursday closed; the days from August up to yesterday must count as
  // before.
  const { Id_Horario } = await delDia('Martes');
  await pedir('PUT', `/api/horarios/${Id_Horario}`, { ...horas, DiaSem: 'Martes', Hra_Entrada: '08:00' });
  await pedir('DELETE', `/api/horarios/${(await delDia('Jueves')).Id_Horario}`);
  expect(dias(primero, ayer)).toEqual(antes);
  // A week later, at 07:05, Saturday has begun with these hours, and now every student of the
  // class is counted.
  servidor.reloj.poner('2026-10-24T07:05:00');
  expect(dias('2026-10-24', '2026-10-24')).toMatchObject([{ total: alumnos.length }]);
});

test('a file corrects hours that there are; the days that it leaves out stay or go, and the past is as it was', async () => {
  const { tienda, pedir } = (await abrirPrueba('2026-10-14T10:20:00')).como('control', 'personal'); // a Wednesday
  const alumnos = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  // Covers Monday to Wednesday, so today is included along with the two days before it.
  const ayer = () => contarJornadas(tienda, alumnos, ['2026-10-12', '2026-10-13', '2026-10-14']);
  const antes = ayer();
  // The rows carry no tolerance, so each day takes over the one it had: 10 minutes, which gives
  // 08:10 for an entry at 08:00.
  const horarios = ['Martes', 'Jueves'].map((dia) => ({
    dia,
    idGrupo: '1-A-MAT',
    horaEntrada: '08:00',
    horaSalida: '12:00',
  }));
  const implementar = (ceden: number[]) => pedir('POST', '/api/horarios/ia-implementar', { horarios, ceden });
  const semana = async () => {
    const { data } = await pedir('GET', '/api/horarios');
    const suya = data.filter((una: typeof clase) => `${una.Id_Grado}${una.Id_Grupo}` === '1A');
    return suya
      .map((una: Record<string, string>) => `${una.Dia_Semana} ${una.Hra_Entrada} ${una.Hra_Tolerancia}`)
      .sort();
  };
  const { data } = await pedir('POST', '/api/horarios/ia-revisar', { horarios });
  const [{ Nuevas, Reemplazadas, Restantes }] = data[0].Grupos;
  const ids = (horas: { Id_Horario: number }[]) => horas.map(({ Id_Horario }) => Id_Horario);
  // The class has hours from Monday to Friday. The file brings two days, both replace hours that
  // exist, and three days are left out.
  expect([Nuevas, Reemplazadas.length, Restantes.length]).toEqual([2, 2, 3]);
  // Without the ids of the hours that are to give way, an occupied day is refused.
  expect(await implementar([])).toMatchObject({ estado: 409 });
  expect(await implementar(ids(Reemplazadas))).toMatchObject({ creados: { length: 2 } });
  expect(await semana()).toEqual(
    expect.arrayContaining(['Jueves 08:00:00 08:10:00', 'Lunes 07:00:00 07:10:00', 'Martes 08:00:00 08:10:00']),
  );
  // Now the three days that the file leaves out give way too, so only its own two remain.
  expect(await implementar(ids([...Reemplazadas, ...Restantes]))).toMatchObject({ creados: { length: 2 } });
  expect(await semana()).toEqual(['Jueves 08:00:00 08:10:00', 'Martes 08:00:00 08:10:00']);
  expect(ayer()).toEqual(antes);
});

test('one row that can’t be refuses the whole batch, and is named', async () => {
  const foto = { base64: 'AAAA', nombreArchivo: 'foto.jpg', mimeType: 'image/jpeg' };
  const { horarios } = await control.pedir('POST', '/api/horarios/ia-analizar', foto);
  const hubo = tienda.horariosPlantel.size;
  const buena = { dia: 'MIERCOLES', idGrupo: '2-B-MAT', horaEntrada: '07:00', horaSalida: '14:00' };
  const enviar = (...filas: object[]) => control.pedir('POST', '/api/horarios/ia-implementar', { horarios: filas });
  // The second sample row names a group that the school lacks. The good row ahead of it must not
  // be kept, as the unchanged size shows further down.
  expect(await enviar(buena, horarios[1])).toMatchObject({ success: false, message: 'Fila 2: Elige el grupo.' });
  // Each row is fine alone, but together they give one class the same day twice.
  expect(await enviar(buena, buena)).toMatchObject({ success: false });
  expect(tienda.horariosPlantel.size).toBe(hubo);
  // Alone the row is accepted, and its day without an accent is stored with one.
  expect(await enviar(buena)).toMatchObject({ success: true, creados: [{ Dia_Semana: 'Miércoles' }] });
});
