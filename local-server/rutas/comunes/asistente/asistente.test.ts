import { expect, test } from 'vitest';
import { PAGE_HINTS } from '../../../../src/assistant/chat-assistant/consejos';
import { abrirPrueba } from '../../../servidor-de-prueba';

const servidor = await abrirPrueba();
const admin = servidor.como('admin', 'personal');
const preguntar = (message: string, quien = admin) => quien.pedir('POST', '/api/chat', { message });
const en = async (direccion: string) => (await admin.pedir('GET', direccion)).data;

test('the staff read the figures of the student list and of billing', async () => {
  const { respuesta } = await preguntar('¿Cuántos alumnos hay inscritos y cuántos tienen adeudos vencidos?');
  expect(respuesta).toContain(`**${(await en('/api/alumnos/resumen')).activos} alumnos inscritos**`);
  expect(respuesta).toContain(`**${(await en('/api/dashboard/adeudos-vencidos')).length} alumnos tienen**`);
});

test('a class moves once, when its own account agrees, and a class that does not exist is named', async () => {
  const pregunta = 'Actualiza los alumnos de 3 A matutino a 4 A matutino';
  expect((await preguntar('Actualiza los alumnos de 3 G matutino a 4 G matutino')).respuesta).toMatch(
    /3° G.*no existe/,
  );
  const { respuesta, actionId } = await preguntar(pregunta);
  expect(respuesta).toMatch(/28 alumnos.*3° A matutino/);
  const decidir = (confirmed: boolean, quien = admin, id = actionId) =>
    quien.pedir('POST', '/api/chat/confirm', { actionId: id, confirmed });
  expect(await decidir(true, servidor.como('control', 'personal'))).toMatchObject({ estado: 409 });
  const { actionId: otra } = await preguntar(pregunta);
  expect(await decidir(false, admin, otra)).toMatchObject({ success: true });
  expect(await decidir(true, admin, otra)).toMatchObject({ estado: 409 });
  expect((await preguntar(pregunta)).respuesta).toMatch(/28 alumnos/);
  expect(await decidir(true)).toMatchObject({ success: true });
  expect((await preguntar(pregunta)).respuesta).toMatch(/no hay alumnos/);
  expect(await decidir(true)).toMatchObject({ estado: 409 });
});

test.each([
  ['¿Quién faltó hoy?', /sin pase de lista:\n- .*\n\[Pasar lista de/s],
  ['¿Qué clases tengo hoy?', /Hoy tienes \*\*3 clases\*\*:\n- \d+:\d+, [^|]+$/],
  ['¿Cómo tomo el pase de lista?', /Ir a esa pantalla/],
])('a teacher who asks "%s" is answered from their own classes, or from the guide', async (pregunta, esperado) => {
  expect((await preguntar(pregunta, servidor.como('docente', 'profesor'))).respuesta).toMatch(esperado);
});

test('who may not see a figure on its screen does not get it here', async () => {
  const servicio = servidor.escuelas.principal.cuentas.find(
    (cuenta) => cuenta.portal === 'personal' && cuenta.persona.Id_ROL === '9',
  );
  const { respuesta } = await preguntar(
    '¿Cuántos tienen adeudos vencidos?',
    servidor.como(servicio?.usuario ?? '', 'personal'),
  );
  expect(respuesta).toContain('No tienes permiso');
});

const DEL_CURSO = [
  '¿Qué datos tienes sobre mi sesión y rol en esta pantalla?',
  'Dame el resumen general de asistencia y cobranza de la institución hoy',
  '¿Cuántos alumnos hay inscritos y cuántos tienen adeudos vencidos?',
];

test.each([
  ['/admin/', admin],
  ['/profesor/', servidor.como('docente', 'profesor')],
  ['/tutor/', servidor.como('tutor', 'tutor')],
  ['/alumnos/', servidor.como('alumno', 'alumno')],
])('every question that the course and the pages of %s offer has an answer', async (carpeta, quien) => {
  const preguntas = Object.entries(PAGE_HINTS).flatMap(([pagina, consejos]) =>
    pagina.startsWith(carpeta) ? consejos.map(([, pregunta]) => pregunta) : [],
  );
  preguntas.push(...DEL_CURSO);
  const sinRespuesta: string[] = [];
  for (const pregunta of preguntas)
    if (!/^(?!No encontré)./.test((await preguntar(pregunta, quien)).respuesta ?? '')) sinRespuesta.push(pregunta);
  expect(sinRespuesta).toEqual([]);
});

test('somebody is told of students at risk once for each session', async () => {
  const avisar = () => admin.pedir('GET', '/api/chat/proactive-alerts');
  expect(await avisar()).toMatchObject({ hasAlerts: true });
  expect(await avisar()).toMatchObject({ hasAlerts: false });
});
