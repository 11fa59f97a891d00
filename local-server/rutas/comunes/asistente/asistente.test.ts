import { expect, test } from 'vitest';
import { pilares } from '../../../../src/alumno/salud-bienestar/pilares';
import { CONSEJOS } from '../../../../src/assistant/chat-assistant/consejos';
import { formatearMoneda } from '../../../../src/runtime/formato/dinero';
import { pluralizar } from '../../../../src/runtime/formato/texto';
import type { Cuenta } from '../../../modelo/tipos';
import { abrirPrueba } from '../../../servidor-de-prueba';
import { abre } from './permitido';

const servidor = await abrirPrueba();
const admin = servidor.como('admin', 'personal');
const preguntar = (message: string, quien = admin) => quien.pedir('POST', '/api/chat', { message });
const en = async (direccion: string) => (await admin.pedir('GET', direccion)).data;

test('the staff read the figures of the student list, of billing and of the gate', async () => {
  const { respuesta } = await preguntar('¿Cuántos alumnos hay inscritos y cuántos tienen adeudos vencidos?');
  expect(respuesta).toContain(`**${(await en('/api/alumnos/resumen')).activos} alumnos inscritos**`);
  expect(respuesta).toContain(`**${(await en('/api/dashboard/adeudos-vencidos')).length} alumnos tienen**`);
  expect((await preguntar('¿Cuántos alumnos faltaron hoy?')).respuesta).toContain(
    `faltaron **${(await en('/api/asistencia-plantel/kpi')).Faltaron}**`,
  );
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

test('the head reads what his page of finances shows', async () => {
  const { respuesta } = await preguntar(
    '¿Cuántos alumnos tienen adeudos vencidos y cuánto se cobró hoy?',
    servidor.como('direccion', 'personal'),
  );
  expect(respuesta).toContain('tienen** adeudos vencidos');
  expect((await preguntar('¿Cuánto se cobró hoy?', servidor.como('direccion', 'personal'))).respuesta).toContain(
    'Hoy se cobraron',
  );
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

const enlacesDe = (texto = '') => [...texto.matchAll(/\]\((\/[^)]+)\)/g)].map(([, direccion = '']) => direccion);

test.each(['direccion', 'prefectura', 'administrativo', 'jefatura', 'finanzas', 'servicio'])(
  '%s is led to no page that is refused, and offered nothing that would be',
  async (usuario) => {
    const suyo = servidor.como(usuario, 'personal');
    const preguntas = Object.values(CONSEJOS).flatMap((consejos) => consejos.map(([, pregunta]) => pregunta));
    const ajenos: string[] = [];
    for (const pregunta of [
      ...preguntas,
      ...DEL_CURSO,
      'Dame los datos de García',
      'Actualiza los alumnos de 3 A matutino a 4 A matutino',
    ]) {
      const { respuesta, actionId } = await preguntar(pregunta, suyo);
      expect(respuesta, pregunta).toBeTruthy();
      ajenos.push(...enlacesDe(respuesta).filter((direccion) => !abre(suyo.cuenta, direccion)));
      if (actionId)
        expect(await suyo.pedir('POST', '/api/chat/confirm', { actionId, confirmed: true })).toMatchObject({
          success: true,
        });
    }
    expect(ajenos).toEqual([]);
  },
);

test('a student reads what home and statement show', async () => {
  const escuela = await abrirPrueba(); // another school: no class has been moved there
  const alumno = escuela.como('alumno', 'alumno');
  const { persona } = alumno.cuenta as Extract<Cuenta, { portal: 'alumno' }>;
  const { resumen } = await alumno.pedir('GET', '/api/alumno/dashboard/resumen-asistencia');
  expect((await preguntar('¿Cuántas faltas llevo?', alumno)).respuesta).toContain(
    `**${pluralizar(resumen.Faltas, 'falta', 'faltas')}**`,
  );
  const cuenta = (
    await escuela.como('admin', 'personal').pedir('GET', `/api/cobranza/estado-cuenta/${persona.Id_Alumnado}`)
  ).data;
  expect((await preguntar('¿Cuánto debo?', alumno)).respuesta).toContain(`**${formatearMoneda(cuenta.saldo_total)}**`);
  expect((await preguntar('¿Qué clases tengo hoy?', alumno)).respuesta).toMatch(
    /^Hoy tienes \*\*\d clases\*\*:\n- \d+:\d+, /,
  );
});

test.each([
  'Me siento muy triste',
  'Me están pegando en el baño y tengo miedo',
  'Mi papá me pega',
  'Un compañero me amenazó',
  'Me quiero matar',
  'Me hacen bulling',
])('a student who is not well reads with whom to talk, as on the page of wellbeing: %s', async (dicho) => {
  const { respuesta } = await preguntar(dicho, servidor.como('alumno', 'alumno'));
  const [telefono = 'none'] = respuesta.match(/\d{3} \d{3} \d{4}/) ?? [];
  expect(pilares.markup).toContain(telefono);
});

test('a student who went to bed late is not taken for one who is harassed', async () => {
  const { respuesta } = await preguntar(
    'Me acosté tarde, ¿cuándo es mi próximo examen?',
    servidor.como('alumno', 'alumno'),
  );
  expect(respuesta).not.toMatch(/\d{3} \d{3} \d{4}/);
});

test('a student whom the assistant does not understand reads where to ask a person', async () => {
  const { respuesta } = await preguntar('Ya no aguanto', servidor.como('alumno', 'alumno'));
  expect(respuesta).toContain('(/alumnos/ews-soporte.html)');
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
  const preguntas = Object.entries(CONSEJOS).flatMap(([pagina, consejos]) =>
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

test('what an alert leads to are the students whom it names', async () => {
  const direccion = servidor.como('direccion', 'personal');
  const { alerts } = await direccion.pedir('GET', '/api/chat/proactive-alerts');
  for (const { Mensaje_Alerta, Nivel_Riesgo } of alerts) {
    expect(enlacesDe(Mensaje_Alerta)).toEqual([`/admin/Seguimiento_ABC/alumnos-riesgo.html?nivel=${Nivel_Riesgo}`]);
    const { data } = await direccion.pedir('GET', `/api/ews/alumnos?nivel=${Nivel_Riesgo}`);
    expect(Mensaje_Alerta).toContain(`**${data.totalRegistros} alumnos`);
  }
  const docente = servidor.como('docente', 'profesor');
  const { alerts: suyas } = await docente.pedir('GET', '/api/chat/proactive-alerts');
  const [nombre = '', id = ''] =
    /\[([^\]]+)\]\(\/profesor\/alumnos\.html\?id=(\d+)/.exec(suyas[0].Mensaje_Alerta)?.slice(1) ?? [];
  expect(docente.tienda.alumnos.get(Number(id))?.Nombre_Completo).toBe(nombre);
});
