/*
 * Exercises the campus attendance routes from outside: deleting and recording anew, justified
 * days, days judged by lesson marks, and the effect of corrections on the dashboard. Before each
 * test a test server is opened and a member of staff signed in as control, through whom requests
 * are sent. The test of lesson marks also writes straight to the store behind that server, then
 * reads the outcome through the same list route as the others.
 */
import { beforeEach, expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { abrirPorCaptura, guardarMarcas } from '../../tienda/asistencia/clases';
import { registrarJustificacion } from '../../tienda/asistencia/justificaciones';
import { mismaClase } from '../../tienda/tienda';

const API = '/api/asistencia-plantel';
/**
 * Has to be a Monday, since the lessons used below are picked by 'Lunes'.
 */
const LUNES = '2026-10-12';

let control: ReturnType<Awaited<ReturnType<typeof abrirPrueba>>['como']>;
beforeEach(async () => {
  control = (await abrirPrueba()).como('control', 'personal');
});

/**
 * Both ends of the range are the same day, so a student has at most one record in the answer.
 */
const dias = async (filtros = '') =>
  (await control.pedir('GET', `${API}/gestionar?fechaInicio=${LUNES}&fechaFin=${LUNES}&${filtros}`)).data;
const kpi = async () => (await control.pedir('GET', `${API}/ingresaron`)).data.PorcentajeIngreso;

test('what was deleted does not come back from the past, and can be recorded anew', async () => {
  const [{ Id_Asistencia, Id_Alumnado, Nro_de_Control }] = await dias('grupo=A');
  // Looks the student up by control number, because his record loses its Id_Asistencia once
  // deleted.
  const suyo = async () => (await dias(`busqueda=${Nro_de_Control}`))[0];
  await control.pedir('DELETE', `${API}/${Id_Asistencia}`);
  // The day is still listed, only without id and state, as for a day on which nothing was
  // recorded. That is also why a second deletion finds nothing.
  expect(await suyo()).not.toHaveProperty('Id_Asistencia');
  expect(await control.pedir('DELETE', `${API}/${Id_Asistencia}`)).toMatchObject({ estado: 404 });
  await control.pedir('POST', `${API}/marcar-manual`, { idAlumno: Id_Alumnado, fecha: LUNES });
  expect(await suyo()).toMatchObject({ Edo_de_asistencia: 'ASISTENCIA', Metodo_Verificacion: 'MANUAL' });
  await control.pedir('POST', `${API}/quitar-asistencia`, { idAlumno: Id_Alumnado, fecha: LUNES });
  // The id is the same as before the deletion because it is built from student and date. Taking
  // the attendance away leaves an absence, whereas deleting leaves the day open.
  expect(await suyo()).toMatchObject({ Id_Asistencia, Edo_de_asistencia: 'FALTA', Hora_ingreso: null });
});

test('a justified day stays as it is, alone and among others', async () => {
  const fechas = 'fechaInicio=2026-09-01&fechaFin=2026-10-09';
  const { data } = await control.pedir('GET', `${API}/gestionar?${fechas}`);
  const justificado = data.find((dia: { Edo_de_asistencia: string }) => dia.Edo_de_asistencia === 'JUSTIFICADO');
  const otro = data.find((dia: { Edo_de_asistencia: string }) => dia.Edo_de_asistencia === 'ASISTENCIA');
  const pedido = { idAlumno: justificado.Id_Alumnado, fecha: justificado.Fech_Asis };
  const negativa = { estado: 409, message: `El día de ${justificado.Nombre_Completo} está justificado.` };
  expect(await control.pedir('POST', `${API}/marcar-falta`, pedido)).toMatchObject(negativa);
  expect(await control.pedir('DELETE', `${API}/${justificado.Id_Asistencia}`)).toMatchObject(negativa);
  // The justified day goes first, so the test also shows that a refusal does not stop the
  // operations after it: one is left out, the next is written.
  const operations = [pedido, { idAlumno: otro.Id_Alumnado, fecha: otro.Fech_Asis }].map((uno) => ({
    action: 'falta',
    ...uno,
  }));
  expect(await control.pedir('POST', `${API}/batch`, { operations })).toMatchObject({
    success: true,
    message: '1 registro actualizado; 1 quedó como estaba',
  });
});

// Each row holds the end of the title, the marks in the order of the lessons, and the expected
// state. Two present out of three outweigh the excuse; a single mark does not, nor do two out of
// five.
test.each([
  ['who missed one lesson came', ['PRESENTE', 'AUSENTE', 'PRESENTE'], 'ASISTENCIA'],
  ['who is ill at home did not, though one teacher has marked everybody', ['PRESENTE'], 'JUSTIFICADO'],
  [
    'nor did he though two have, where the others missed him',
    ['PRESENTE', 'PRESENTE', 'AUSENTE', 'AUSENTE', 'AUSENTE'],
    'JUSTIFICADO',
  ],
] as const)('on an excused day without the gate, %s', async (_, marcas, estado) => {
  const { tienda } = control;
  tienda.empezoVacia = true;
  const alumno = [...tienda.alumnos.values()].find(({ Id_Grupo }) => Id_Grupo === 'A') ?? expect.fail();
  // The student's own Monday lessons. The longest case needs five of them, and the test fails
  // outright if there are fewer.
  const lecciones = [...tienda.horariosClase.values()].filter(
    (una) => una.Dia_Semana === 'Lunes' && mismaClase(alumno, tienda.asignacionDe(una)),
  );
  marcas.forEach((marca, lugar) => {
    const leccion = lecciones[lugar] ?? expect.fail();
    // Opens the lesson as of its own starting time, in milliseconds, before its mark is saved. The
    // text has no zone, so it is read as local time.
    abrirPorCaptura(tienda, leccion, LUNES, Date.parse(`${LUNES}T${leccion.Hora_Inicio}`));
    guardarMarcas(tienda, leccion, LUNES, [{ alumno, estado: marca }]);
  });
  const solicitud = {
    Tipo: 'Médica',
    Motivo: 'Consulta',
    Usuario_Registro: 'Control',
    comprobante: null,
    Fecha_Inicio: LUNES,
    Fecha_Fin: LUNES,
  };
  registrarJustificacion(tienda, alumno, solicitud);
  // Approves the request directly in the store, relying on the newest one being first. The marks
  // are already there, so the day has to be judged from both.
  Object.assign(tienda.justificaciones[0] ?? {}, { Estado: 'Aprobada' });
  expect(await dias(`busqueda=${alumno.Nro_de_Control}`)).toMatchObject([{ Edo_de_asistencia: estado }]);
});

test('the dashboard counts what is put right by hand', async () => {
  const antes = await kpi();
  const { data } = await control.pedir('GET', `${API}/gestionar?grupo=A`);
  // The dashboard figure covers only today, so the absences must fall on the test clock's current
  // day to lower it.
  const operations = data.map(({ Id_Alumnado }: { Id_Alumnado: number }) => ({
    action: 'falta',
    idAlumno: Id_Alumnado,
    fecha: '2026-10-13',
  }));
  await control.pedir('POST', `${API}/batch`, { operations });
  expect(await kpi()).toBeLessThan(antes);
});
