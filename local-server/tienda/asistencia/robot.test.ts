/*
 * Runs the ways in which a school finds that a student is missing, and reads what is recorded and
 * who hears of it. The tests get a school, its clock and signed-in accounts from abrirPrueba, move
 * the clock by hand, and let gate entries, lesson marks, robot runs and tolerance cuts meet in
 * various orders. Some steps go through the API with pedir, others call the store's functions
 * directly. What families know at the end is read with faltasAvisadas, a student's day with
 * jornadaDe, and a lesson's mark with marcaDe. The order of steps matters throughout, since a mark
 * weighs differently minutes after it was made, or once its lesson is over.
 */
import { expect, test } from 'vitest';
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import type { Alumno, Clase } from '../../modelo/tipos';
import { abrirPrueba, quitarJornadas } from '../../servidor-de-prueba';
import { avisosDe } from '../avisos/avisos';
import { SIN_ENTRADA_EN_OFICINAS } from '../avisos/personal';
import { asignarClase, inscribir } from '../personas/padron';
import type { Tienda } from '../tienda';
import { registrarAcceso } from './accesos';
import { marcaDe } from './asistencia';
import { avisarDeClasesTerminadas } from './avisos-de-clase';
import { loQueSaben } from './avisos-del-dia';
import { abrirPorCaptura, activarClase, guardarMarcas } from './clases';
import { cortarTolerancia } from './corte-tolerancia';
import { jornadaDe } from './jornada';
import { registrarJustificacion } from './justificaciones';
import { registrarEnClase } from './registros';
import { ejecutarSiToca, robotDe } from './robot';

/** Lists whose guardians know that they are missing today. */
const faltasAvisadas = (tienda: Tienda) =>
  [...loQueSaben(tienda, tienda.reloj.hoy())].flatMap(([id, estado]) => (estado === 'FALTA' ? id : []));

/**
 * The body of the robot runs below. All three tasks are on, so a total of 0 cannot come from a
 * task that was left out.
 */
const TAREAS = { procesarPlantel: true, procesarClases: true, enviarNotificaciones: true };

// Runs the robot five times on one lesson while its roll fills up. The later runs have to find
// only what the earlier ones left open, so the steps cannot be reordered.
test('who is missing is recorded and told once, at the gate and in a lesson where those who came have their marks', async () => {
  const { reloj, como } = await abrirPrueba();
  const [admin, docente] = [como('admin', 'personal'), como('docente', 'profesor')];
  const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  const [, { Id_Horario_Clase }] = clases;
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: Id_Horario_Clase });
  reloj.avanzar(2 * 3600_000);
  // Counts notices to guardians without those that correct an earlier one, which would otherwise
  // pass for new alarms.
  const avisosAFamilias = () =>
    admin.tienda.avisos.filter(({ portal, interno }) => portal === 'tutor' && !interno?.corrige).length;
  // Makes one run and gives what it alone added: notices are counted before and after. Class
  // notices are sent only after six more minutes on the clock, so five calls move it by half an
  // hour.
  const correr = async () => {
    const antes = avisosAFamilias();
    const { data } = await admin.pedir('POST', '/api/robot-faltas/run', TAREAS);
    reloj.avanzar(6 * 60_000);
    avisarDeClasesTerminadas(admin.tienda);
    const [corrida] = robotDe(admin.tienda).corridas;
    return { total: data.TotalFaltas, enClases: corrida?.FaltasClases, avisos: avisosAFamilias() - antes };
  };
  const { data } = await docente.pedir('GET', `/api/profesor-asistencia/smart-delta/${Id_Horario_Clase}`);
  const marcar = (alumnos: { Id_Alumnado: number }[], estado: string) =>
    docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
      id_horario_clase: Id_Horario_Clase,
      asistencias: alumnos.map(({ Id_Alumnado }) => ({ id_alumnado: Id_Alumnado, estado })),
    });

  // The lesson is open but has no marks, so its silence says nothing of anybody. The absences of
  // this run come from the gate alone.
  const sinLista = await correr();
  expect(sinLista).toMatchObject({ enClases: 0 });
  expect(sinLista.total).toBeGreaterThan(0);
  expect(sinLista.avisos).toBeGreaterThan(0);
  // Two marked as absent do not make a roll: with nobody marked as present, the robot still
  // concludes nothing about the unmarked rest.
  await marcar(data.alumnos.slice(0, 2), 'AUSENTE');
  expect(await correr()).toEqual({ total: 0, enClases: 0, avisos: 0 });
  // Places 0 and 1 are marked absent, and from 5 on all are present. That leaves 2, 3 and 4
  // without a mark: the three absences that the robot now fills in and tells.
  await marcar(data.alumnos.slice(5), 'PRESENTE');
  expect(await correr()).toEqual({ total: 3, enClases: 3, avisos: 3 });
  expect(await correr()).toEqual({ total: 0, enClases: 0, avisos: 0 });
  // The cut looks at the same missing students as the robot, and must not tell their guardians a
  // second time.
  const { mensaje } = await admin.pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {});
  expect(mensaje).toMatch(/Tutores avisados: 0/);
});

// Changes one student's mark in the same lesson from present to absent to late, and checks after
// each change that his day and his family's knowledge follow the newest mark.
test('whom his last class had comes without a credential: he came, and no family is alarmed until a class misses him', async () => {
  const { reloj, como, escuelas } = await abrirPrueba();
  const [admin, docente, { cuenta }] = [
    como('admin', 'personal'),
    como('docente', 'profesor'),
    como('alumno', 'alumno'),
  ];
  const { Id_Alumnado } = cuenta.persona as Alumno;
  const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  const marcar = ({ Id_Horario_Clase }: { Id_Horario_Clase: number }, estado: string) =>
    docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
      id_horario_clase: Id_Horario_Clase,
      asistencias: [{ id_alumnado: Id_Alumnado, estado }],
    });
  // Sets the mark, then sends both the robot and the cut after him, as either could alarm the
  // family. Gives whether the family now takes him for missing.
  const alarmas = async (estado: string) => {
    await marcar(clases[1], estado);
    await admin.pedir('POST', '/api/robot-faltas/run', TAREAS);
    await admin.pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {});
    return faltasAvisadas(escuelas.principal).includes(Id_Alumnado);
  };
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: clases[1].Id_Horario_Clase });
  reloj.avanzar(50 * 60_000); // it is over, and its roll still open
  await marcar(clases[0], 'PRESENTE'); // the first class of the day has missed him
  // A function and not a value, since the day has to be worked out anew after each mark.
  const suDia = () => jornadaDe(escuelas.principal, cuenta.persona as Alumno, reloj.hoy())?.estado;
  // The array is filled from left to right, so suDia reads the day only after alarmas has made the
  // mark and both runs.
  expect([await alarmas('PRESENTE'), suDia()]).toEqual([false, 'ASISTENCIA']);
  expect([await alarmas('AUSENTE'), suDia()]).toEqual([true, 'FALTA']);
  expect([await alarmas('RETARDO'), suDia()]).toEqual([false, 'ASISTENCIA']); // they have heard that, too
  // His last mark is still RETARDO here. An absence set by the office outweighs what the class
  // says.
  await admin.pedir('POST', '/api/asistencia-plantel/marcar-falta', { idAlumno: Id_Alumnado, fecha: reloj.hoy() });
  expect(suDia()).toBe('FALTA');
});

// Each row has the marks of his first lessons in order, and how many guardians a cut then tells.
// Two presences outweigh an absence after them, and a presence outweighs the absences before it. A
// single presence followed by an absence does not keep the family from being told.
test.each([
  ['went home early', ['PRESENTE', 'PRESENTE', 'AUSENTE'], 0],
  ['came late', ['AUSENTE', 'AUSENTE', 'PRESENTE'], 0],
  ['one careless roll had', ['PRESENTE', 'AUSENTE'], 1],
] as const)('without a credential, the family of who %s hears what is true', async (_, estados, avisos) => {
  const { reloj, como } = await abrirPrueba();
  const { tienda, cuenta } = como('alumno', 'alumno');
  const alumno = cuenta.persona as Alumno & Clase;
  tienda.empezoVacia = true;
  // The rest of his class enter at the gate, so that his own missing entry means something.
  // Without them the gate would look as if it had no network, and the cut would alarm nobody.
  for (const uno of tienda.alumnosDe(alumno))
    if (uno !== alumno) registrarAcceso(tienda, uno, { movimiento: 'ENTRADA', metodo: 'QR' });
  reloj.avanzar(4 * 3_600_000);
  // The weekday has to be that of the clock's date, because the marks below are saved under
  // reloj.hoy(). The list's order decides which lesson gets which mark.
  const lecciones = tienda.semanaDe(alumno).filter(({ Dia_Semana }) => Dia_Semana === 'Martes');
  for (const [lugar, estado] of estados.entries()) {
    const leccion = lecciones[lugar] as HorarioClase;
    // The roll is opened before its marks are saved. The clock stands still in this loop, so the
    // lessons differ by their place in the timetable and not by when they were marked.
    abrirPorCaptura(tienda, leccion, reloj.hoy(), reloj.ahora().getTime());
    guardarMarcas(tienda, leccion, reloj.hoy(), [{ alumno, estado }]);
  }
  // The cut is asked about him alone, so the number of guardians told can only be that of his own.
  expect(cortarTolerancia(tienda, [alumno], false).tutores).toBe(avisos);
});

// Reads the same two notices twice, once when the school knows nothing more of him and once when a
// lesson has had him and a letter waits.
test('of a missing child family and offices read what else the school knows: who had him last, and that his letter waits', async () => {
  const { reloj, como } = await abrirPrueba();
  const [{ tienda, cuenta }, { cuenta: control }] = [como('alumno', 'alumno'), como('control', 'personal')];
  const alumno = cuenta.persona as Alumno & Clase;
  tienda.empezoVacia = true;
  for (const uno of tienda.alumnosDe(alumno))
    if (uno !== alumno) registrarAcceso(tienda, uno, { movimiento: 'ENTRADA', metodo: 'QR' });
  // Makes a cut and gives his texts, the guardians' first and the office's after them, which is
  // the order the expectations rely on. It then empties the list of notices in place, so that the
  // next reading holds only new ones.
  const leen = () => {
    cortarTolerancia(tienda, [alumno], false);
    const suyos = [...tienda.avisos.filter(({ portal }) => portal === 'tutor'), ...avisosDe(tienda, control)];
    const textos = suyos.flatMap(({ Id_Alumnado, Mensaje }) => (Id_Alumnado === alumno.Id_Alumnado ? Mensaje : []));
    tienda.avisos.length = 0;
    return textos;
  };
  // Nothing but the missing entry is known yet: the family reads where to send a letter, and the
  // office that there is none.
  expect(leen()).toEqual([
    expect.stringMatching(/no tiene registro de entrada hoy\. El justificante se envía desde/),
    expect.stringMatching(/no tiene registro de entrada ni justificante\.$/),
  ]);
  const [primera, segunda] = tienda.semanaDe(alumno).filter(({ Dia_Semana }) => Dia_Semana === 'Martes');
  reloj.avanzar(2 * 3_600_000);
  // The later lesson is marked first, on purpose. If the text went by the newest mark instead of
  // the timetable, it would not name the lesson of 08:40, the one that had him.
  for (const [leccion, estado] of [
    [segunda, 'AUSENTE'],
    [primera, 'PRESENTE'],
  ] as [HorarioClase, 'AUSENTE' | 'PRESENTE'][]) {
    abrirPorCaptura(tienda, leccion, reloj.hoy(), reloj.ahora().getTime());
    guardarMarcas(tienda, leccion, reloj.hoy(), [{ alumno, estado }]);
  }
  // The letter is registered but not decided on. It does not stop the notice; it only changes what
  // both sides read.
  registrarJustificacion(tienda, alumno, {
    Fecha_Inicio: reloj.hoy(),
    Fecha_Fin: reloj.hoy(),
    Tipo: 'Salud',
    Motivo: 'Amaneció con fiebre',
    comprobante: null,
    Usuario_Registro: alumno.Nombre_Completo,
  });
  expect(leen()).toEqual([
    expect.stringMatching(/ es la de .+, 08:40\)\. Su justificante está en revisión\./),
    expect.stringMatching(/no tiene registro de entrada\. Su justificante espera dictamen\. Su última .+, 08:40\)\.$/),
  ]);
});

// The flag tells whether the cut comes before the first roll or after it. Both ways have to end
// alike, though only the early cut has something to take back.
test.each([
  ['before', true],
  ['after', false],
])(
  'a cut %s a class that has everybody as present goes on with the next one: who is missing is told of, and who is there no more',
  async (_, antes) => {
    const { reloj, como, escuelas } = await abrirPrueba();
    const [control, docente] = [como('control', 'personal'), como('docente', 'profesor')];
    const alumnos = ['alumno', 'alumno.encuesta'].map((uno) => como(uno, 'alumno').cuenta.persona as Alumno);
    const ids = alumnos.map(({ Id_Alumnado }) => Id_Alumnado);
    const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
    const cortar = () => control.pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {});
    // Holds one lesson: opens it, marks the students by their place in ids, and lets the given
    // minutes pass. Six minutes are enough for a presence to count, fifty for the lesson to be
    // over.
    const terminar = async ({ Id_Horario_Clase }: { Id_Horario_Clase: number }, estados: string[], minutos: number) => {
      await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: Id_Horario_Clase });
      await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
        id_horario_clase: Id_Horario_Clase,
        asistencias: estados.map((estado, lugar) => ({ id_alumnado: ids[lugar], estado })),
      });
      reloj.avanzar(minutos * 60_000);
    };
    // Tells for each of the two whether the office still sees him as missing. It asks for what the
    // account can see now, so a notice that has been taken back no longer counts.
    const oyen = () => {
      const { principal } = escuelas;
      const enOficinas = avisosDe(principal, control.cuenta).filter(({ Tipo }) => Tipo === SIN_ENTRADA_EN_OFICINAS);
      return ids.map((id) => enOficinas.some(({ Id_Alumnado }) => Id_Alumnado === id));
    };
    if (antes) await cortar();
    expect(oyen()).toEqual([antes, antes]);
    await terminar(clases[0], ['PRESENTE', 'PRESENTE'], 6);
    if (!antes) await cortar();
    // With the early cut, both notices have to be gone by now. With the late one, none may have
    // been made, since the roll has both as present.
    expect(oyen()).toEqual([false, false]);
    // No second cut follows. The one already made has to go on to this lesson, and tell of the
    // student whom it misses.
    await terminar(clases[1], ['AUSENTE', 'PRESENTE'], 50);
    expect(oyen()).toEqual([true, false]);
    expect(ids.map((id) => faltasAvisadas(escuelas.principal).includes(id))).toEqual([true, false]);
  },
);

// The cut is made at 07:10, long before the afternoon shift, and is not repeated. What it could
// not decide then has to be told once those students are late.
test('a cut in the morning also tells of who is missing in the afternoon', async () => {
  const { reloj, como, escuelas } = await abrirPrueba('2026-10-13T07:10:30');
  const { tienda, pedir } = como('control', 'personal');
  tienda.empezoVacia = true;
  const { mensaje } = await pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {});
  expect(mensaje).toMatch(/ alumnos aún pueden llegar .*: de quien falte se avisa sin repetir el corte\.$/);
  const deLaTarde = [...tienda.alumnos.values()].find(({ Id_Turno }) => Id_Turno === 'VES') as Alumno & Clase;
  // The first of the afternoon class stays away. The others enter at 13:29, so the gate has
  // plainly been working for this class.
  const [ausente, ...demas] = tienda.alumnosDe(deLaTarde) as [Alumno];
  reloj.poner('2026-10-13T13:29:00');
  for (const alumno of demas) registrarAcceso(tienda, alumno, { movimiento: 'ENTRADA', metodo: 'QR' });
  // Only moves the clock and reads the school again through escuelas.principal. That has to be
  // enough for a notice that has fallen due.
  const avisadasA = (hora: string) => {
    reloj.poner(`2026-10-13T${hora}:30`);
    return faltasAvisadas(escuelas.principal);
  };
  // At 13:49:30 he may still come; at 13:50:30 he is told of. The limit lies within that one
  // minute.
  expect(avisadasA('13:49')).toEqual([]);
  expect(avisadasA('13:50')).toEqual([ausente.Id_Alumnado]);
});

test('a cut in the first minutes waits for the first roll: no family is alarmed of who sits there without a credential', async () => {
  const { reloj, como, escuelas } = await abrirPrueba();
  const [control, { cuenta }] = [como('control', 'personal'), como('alumno', 'alumno')];
  const { tienda } = control;
  tienda.empezoVacia = true;
  reloj.poner('2026-10-13T08:51:00'); // the day has begun at 08:40
  // One student has forgotten his credential and sits in class, another is really missing. At the
  // gate the two look the same, and only the first roll tells them apart.
  const [olvido, ausente, ...demas] = tienda.alumnosDe(cuenta.persona as Alumno & Clase) as [Alumno, Alumno];
  for (const alumno of demas) registrarAcceso(tienda, alumno, { movimiento: 'ENTRADA', metodo: 'QR' });
  // Turns off the accounts of the missing student's guardians, so that the notice to the office
  // has to say that nobody in the family can read it.
  for (const { Id } of tienda.tutoresDe(ausente.Id_Alumnado))
    for (const una of tienda.cuentas) if (una.portal === 'tutor' && una.persona.Id === Id) una.activada = false;
  const cortar = async () =>
    (await control.pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {})).mensaje;
  // At 08:51 both lack an entry, but the first lesson is still on, so the cut names nobody and
  // says that they may be in class.
  expect(await cortar()).toMatch(/^No hay más alumnos .* alumnos aún pueden llegar o estar en su primera clase/);
  const leccion = tienda.semanaDe(cuenta.persona as Alumno & Clase).find(({ Dia_Semana }) => Dia_Semana === 'Martes');
  if (!leccion) throw new Error('no lesson on Tuesday');
  abrirPorCaptura(tienda, leccion, reloj.hoy(), reloj.ahora().getTime());
  guardarMarcas(tienda, leccion, reloj.hoy(), [{ alumno: olvido, estado: 'PRESENTE' }]);
  const avisadas = () => faltasAvisadas(escuelas.principal);
  // One second before nine nobody is told of, and one second after it the missing one is: the wait
  // lasts twenty minutes from 08:40. The one without a credential is left out, because his teacher
  // has marked him by then.
  reloj.poner('2026-10-13T08:59:59');
  expect(avisadas()).toEqual([]);
  reloj.avanzar(2000);
  expect(avisadas()).toEqual([ausente.Id_Alumnado]);
  expect(avisosDe(tienda, control.cuenta)[0]?.Mensaje).toMatch(
    /ni justificante\. Nadie de su familia tiene cuenta todavía/,
  );
  // The notice that came by itself counts as the cut's own, so a second cut finds nothing left to
  // report.
  expect(await cortar()).toMatch(/^No hay más alumnos sin entrada que reportar\./);
});

test('while most of a class have not passed the gate it has no network, and no family is alarmed', async () => {
  const { como } = await abrirPrueba();
  const [{ tienda, pedir }, { cuenta }] = [como('admin', 'personal'), como('alumno', 'alumno')];
  const [ausente, ...demas] = tienda.alumnosDe(cuenta.persona as Alumno & Clase) as [Alumno];
  const faltas = async () => (await pedir('POST', '/api/robot-faltas/run', TAREAS)).data.TotalFaltas;
  // With this set, the class has no gate entries until the loop below makes them.
  tienda.empezoVacia = true;
  // Neither the robot nor the cut may take a whole class without entries for absent. The cut names
  // such groups in its message instead.
  expect(await faltas()).toBe(0);
  const { mensaje } = await pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {});
  expect(mensaje).toMatch(/^No hay más alumnos sin entrada que reportar. En \d+ grupos no hay registro/);
  expect(faltasAvisadas(tienda).length).toBe(0);
  for (const alumno of demas) registrarAcceso(tienda, alumno, { movimiento: 'ENTRADA', metodo: 'QR' });
  // Now that the rest have entered, the one missing entry counts. The same run that gave 0 before
  // gives 1.
  expect(await faltas()).toBe(1);
  expect(faltasAvisadas(tienda)).toEqual([ausente.Id_Alumnado]);
});

// The number picks who gets the teacher's mark: 0 the missing student himself, 1 a classmate who
// could not read the code. Either mark shows that the teacher has gone through the roll, and from
// then on the missing one's silence counts.
test.each([
  ['has missed him', 0, 'AUSENTE'],
  ['has marked by hand who came without a phone', 1, 'PRESENTE'],
] as const)(
  'while the gate has no network, cuts alarm no family of whom a class that is on or over has read no code, until its teacher %s',
  async (_, marcado, estado) => {
    const { reloj, como, escuelas } = await abrirPrueba();
    const { tienda, cuenta } = como('alumno', 'alumno');
    const [ausente, sinTelefono, ...demas] = tienda.alumnosDe(cuenta.persona as Alumno & Clase) as [Alumno, Alumno];
    tienda.empezoVacia = true;
    const leccion = tienda
      .semanaDe(cuenta.persona as Alumno)
      .find(({ Dia_Semana, Hora_Inicio }) => Dia_Semana === 'Martes' && Hora_Inicio === '10:20') as HorarioClase;
    activarClase(tienda, leccion);
    // The rest check in by the lesson's code, not at the gate. Codes alone do not tell a missing
    // student from one without a phone.
    for (const alumno of demas) registrarEnClase(tienda, alumno, leccion, reloj.ahora());
    const cortar = () => cortarTolerancia(tienda, [ausente], false);
    // The first cut falls within the lesson, the second 56 minutes later, when it is over. Both
    // must hold back, and count the class as one without a gate.
    for (const minutos of [0, 56]) {
      reloj.avanzar(minutos * 60_000);
      expect(cortar()).toMatchObject({ alumnos: 0, tutores: 0, clasesSinPuerta: 1 });
    }
    guardarMarcas(tienda, leccion, reloj.hoy(), [{ alumno: [ausente, sinTelefono][marcado] as Alumno, estado }]);
    reloj.avanzar(6 * 60_000);
    // The school is brought up to date by hand, as the test goes on reading the tienda it got at
    // the start.
    escuelas.ponerAlDia();
    expect(faltasAvisadas(tienda)).toEqual([ausente.Id_Alumnado]);
  },
);

test('a cut while the gate has no network tells of who is missing once the class is over, and once of two rolls together', async () => {
  const { reloj, como, escuelas } = await abrirPrueba();
  const [docente, { cuenta }] = [como('docente', 'profesor'), como('alumno', 'alumno')];
  docente.tienda.empezoVacia = true;
  const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  // Opens a lesson and marks the whole class: him as absent and all others as present.
  const pasarLista = async ({ Id_Horario_Clase }: { Id_Horario_Clase: number }) => {
    await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: Id_Horario_Clase });
    await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
      id_horario_clase: Id_Horario_Clase,
      asistencias: docente.tienda.alumnosDe(cuenta.persona as Alumno & Clase).map((alumno) => ({
        id_alumnado: alumno.Id_Alumnado,
        estado: alumno === cuenta.persona ? 'AUSENTE' : 'PRESENTE',
      })),
    });
  };
  // The later lesson has its roll first, and the cut falls while it is still on. His absence there
  // is not final yet, so nothing is reported.
  await pasarLista(clases[1]);
  await como('control', 'personal').pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {});
  // Gives a list with repeats, so a student reported once for each of two rolls would show up
  // twice.
  const reportados = () =>
    escuelas.principal.avisos.flatMap(({ Tipo, Id_Alumnado }) => (Tipo === SIN_ENTRADA_EN_OFICINAS ? Id_Alumnado : []));
  expect(reportados()).toEqual([]);
  await pasarLista(clases[0]);
  // By now both lessons are over and both have missed him, yet only one notice may come of it.
  reloj.avanzar(56 * 60_000);
  expect(reportados()).toEqual([(cuenta.persona as Alumno).Id_Alumnado]);
});

// A presence marked one minute before the cut does not yet keep the family from being alarmed;
// after fifteen minutes it does.
test.each([
  ['a minute', 1, true],
  ['a quarter of an hour', 15, false],
])(
  'a cut %s after the roll of a class that is on: of who sits there without a credential, and then leaves, the family hears what is true',
  async (_, minutos, alarma) => {
    const { reloj, como, escuelas } = await abrirPrueba();
    const [control, docente, { cuenta }] = [
      como('control', 'personal'),
      como('docente', 'profesor'),
      como('alumno', 'alumno'),
    ];
    const { Id_Alumnado } = cuenta.persona as Alumno;
    const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
    const marcar = (estado: string) =>
      docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
        id_horario_clase: clases[1].Id_Horario_Clase,
        asistencias: [{ id_alumnado: Id_Alumnado, estado }],
      });
    const seAlarmo = () => faltasAvisadas(escuelas.principal).includes(Id_Alumnado);
    await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: clases[1].Id_Horario_Clase });
    await marcar('PRESENTE');
    reloj.avanzar(minutos * 60_000);
    await control.pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {});
    expect(seAlarmo()).toBe(alarma);
    await marcar('AUSENTE');
    // By 11:15 the lesson has ended with him marked as absent. Both rows meet here: the family has
    // to know that he is missing, whether or not it was alarmed before.
    reloj.poner('2026-10-13T11:15:00');
    expect(seAlarmo()).toBe(true);
  },
);

test('where the gate has seen nobody only a teacher tells who came, also of whom has changed his group since', async () => {
  const { reloj, como, escuelas } = await abrirPrueba();
  const [docente, { cuenta }] = [como('docente', 'profesor'), como('alumno', 'alumno')];
  const { tienda } = docente;
  tienda.empezoVacia = true;
  // Three students for three cases: the first gets a presence, the second an absence, and the
  // third no mark at all.
  const alumnos = (tienda.alumnosDe(cuenta.persona as Alumno & Clase) as [Alumno, Alumno, Alumno]).slice(0, 3);
  const dias = () => alumnos.map((alumno) => jornadaDe(escuelas.principal, alumno, reloj.hoy())?.estado);
  expect(dias()).toEqual(['PENDIENTE', 'PENDIENTE', 'PENDIENTE']);
  const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  const [, { Id_Horario_Clase }] = clases;
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: Id_Horario_Clase });
  await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    id_horario_clase: Id_Horario_Clase,
    asistencias: ['PRESENTE', 'AUSENTE'].map((estado, lugar) => ({ id_alumnado: alumnos[lugar]?.Id_Alumnado, estado })),
  });
  reloj.avanzar(6 * 60_000);
  // After six minutes the presence counts, but the absence stays open while the lesson is on, as
  // the student may still come.
  expect(dias()).toEqual(['ASISTENCIA', 'PENDIENTE', 'PENDIENTE']);
  reloj.avanzar(50 * 60_000);
  // The lesson is over after 56 minutes, so the absence is final. Of the third nobody has said
  // anything, and he stays pending.
  expect(dias()).toEqual(['ASISTENCIA', 'FALTA', 'PENDIENTE']);
  const [presente] = alumnos as [Alumno];
  // The student who came changes to another group. His day must keep the presence that his old
  // class gave him.
  asignarClase(tienda, presente, { Id_Grado: '3', Id_Grupo: 'B', Id_Turno: 'MAT' });
  expect(dias()).toEqual(['ASISTENCIA', 'FALTA', 'PENDIENTE']);
  for (const alumno of tienda.alumnosDe(cuenta.persona as Alumno & Clase).slice(4))
    registrarAcceso(tienda, alumno, { movimiento: 'ENTRADA', metodo: 'QR' });
  // The entries at the gate show that it works, so the third student's missing entry now makes him
  // absent. The other two keep what their teacher said.
  expect(dias()).toEqual(['ASISTENCIA', 'FALTA', 'FALTA']);
});

test('who was in the wrong group for some hours, or is enrolled after class, is missing nowhere, and the family hears of no absence', async () => {
  const { reloj, como } = await abrirPrueba('2026-10-13T11:55:00');
  const [admin, docente] = [como('admin', 'personal'), como('docente', 'profesor')];
  const { tienda } = admin;
  const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  const [propia, ajena] = [clases[1], clases[2]].map(({ Id_Horario_Clase }) =>
    tienda.horariosClase.get(Id_Horario_Clase),
  );
  if (!propia || !ajena) throw new Error('the teacher has no two classes');
  const [suya, otra] = [propia, ajena].map((horario) => tienda.asignacionDe(horario)) as [Asignacion, Asignacion];
  // The first is about to change groups and the second stays without a mark. The others are marked
  // as present, so that the roll counts as taken.
  const [confundido, sinMarca, ...demas] = tienda.alumnosDe(suya) as [Alumno, Alumno];
  const trasladarA = ({ Id_Grado, Id_Grupo, Id_Turno }: Clase) =>
    asignarClase(tienda, confundido, { Id_Grado, Id_Grupo, Id_Turno });
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: propia.Id_Horario_Clase });
  await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    id_horario_clase: propia.Id_Horario_Clase,
    asistencias: demas.map(({ Id_Alumnado }: Alumno) => ({ id_alumnado: Id_Alumnado, estado: 'PRESENTE' })),
  });
  trasladarA(otra);
  reloj.avanzar(10 * 60_000);
  // The wrong group misses him and asks for his guardians to be told. This is the notice that must
  // not be left standing once he is back.
  await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    id_horario_clase: ajena.Id_Horario_Clase,
    asistencias: [{ id_alumnado: confundido.Id_Alumnado, estado: 'AUSENTE' }],
    notificar_tutores: true,
  });
  // Makes sure that the absence was really saved. Otherwise the last expectation would hold
  // without proving anything.
  expect(marcaDe(tienda, ajena, reloj.hoy(), confundido)?.Estado_Asistencia).toBe('AUSENTE');
  trasladarA(suya);
  const nuevo = inscribir(tienda, {
    Nro_de_Control: '280000001',
    Nombre_Completo: 'ZAPATA VILLA TOMÁS',
    CURP: 'ZAVT120304HDFPLMA3',
    Sexo: 'H',
    Domicilio: '',
    Id_Grado: suya.Id_Grado,
    Id_Grupo: suya.Id_Grupo,
    Id_Turno: suya.Id_Turno,
  });
  // Three hours later the lessons are over, and both the class notices and the robot have their
  // chance to tell of a false absence.
  reloj.avanzar(3 * 3_600_000);
  avisarDeClasesTerminadas(tienda);
  await admin.pedir('POST', '/api/robot-faltas/run', TAREAS);
  const estadoDe = (uno: Alumno) => marcaDe(tienda, propia, reloj.hoy(), uno)?.Estado_Asistencia;
  // The robot fills in an absence only for the one who was in the group all along. Who was
  // elsewhere, and who was enrolled after the roll, get no mark at all.
  expect([confundido, nuevo, sinMarca].map(estadoDe)).toEqual([undefined, undefined, 'AUSENTE']);
  const faltasDe = ({ Nombre_Completo }: Alumno) =>
    tienda.avisos.filter(({ Mensaje }) => Mensaje.startsWith(`${Nombre_Completo} no asisti`));
  expect([confundido, nuevo].flatMap(faltasDe)).toEqual([]);
});

test('on a day without school nobody is missing', async () => {
  const { reloj, como, escuelas } = await abrirPrueba();
  // Takes an event that the calendar already has. It is rewritten below as a day off.
  const [puente] = escuelas.principal.eventosCalendario;
  reloj.poner('2026-10-18T22:00:00');
  const admin = como('admin', 'personal');
  const correr = async () => (await admin.pedir('POST', '/api/robot-faltas/run', TAREAS)).data;
  // The 18th is a Sunday: the run is skipped without a reason, as no event of the calendar
  // explains it.
  expect(await correr()).toEqual({ omitido: true, motivo: null });
  // Four hours after 22:00 it is 02:00 on Monday the 19th, a school day if the event did not cover
  // it.
  reloj.avanzar(4 * 3600_000);
  Object.assign(puente ?? {}, { Titulo: 'Puente', Fecha_Inicio: '2026-10-19', Fecha_Fin: '2026-10-19' });
  // With neither grade nor shift the event holds for the whole school. Its title then comes back
  // as the reason for the skipped run.
  Object.assign(puente ?? {}, { Afecta_Clases: true, Id_Grado: null, Id_Turno: null });
  expect(await correr()).toEqual({ omitido: true, motivo: 'Puente' });
});

test('where the gate has no hours the robot goes by the timetable', async () => {
  const { reloj, como } = await abrirPrueba();
  const { tienda } = como('admin', 'personal');
  // Without gate hours, only the lessons can tell whether there is school. On the first day there
  // are some and the run goes through; on Sunday the 18th there are none and it is skipped.
  quitarJornadas(tienda);
  const correr = async () => (await como('admin', 'personal').pedir('POST', '/api/robot-faltas/run', TAREAS)).data;
  expect(await correr()).toHaveProperty('TotalFaltas');
  reloj.poner('2026-10-18T10:20:00');
  expect(await correr()).toMatchObject({ omitido: true });
});

test('by itself it runs from its hour on, once in each interval, and not while it is off', async () => {
  const { reloj, como } = await abrirPrueba('2026-10-13T07:59:00');
  const { tienda } = como('admin', 'personal');
  // Both are the robot's own objects and not copies: changed settings take effect at once, and
  // corridas grows with the runs.
  const { ajustes, corridas } = robotDe(tienda);
  Object.assign(ajustes, { ejecucionAutomatica: true, intervaloMinutos: 45 });
  const antes = corridas.length;
  // Moves the clock, gives the robot one chance to run, and returns how many runs there have been
  // since the start of the test.
  const trasMinutos = (minutos: number) => {
    reloj.avanzar(minutos * 60_000);
    ejecutarSiToca(tienda);
    return corridas.length - antes;
  };
  // The minutes add up from 07:59. At 07:59 it is too early, and at 08:01 the first run is made.
  // At 08:41 only 40 of the 45 minutes have passed, and at 08:51 it is 50, so the second follows.
  expect([0, 2, 40, 10].map(trasMinutos)).toEqual([0, 1, 1, 2]);
  // Ninety minutes are twice the interval, so only the switch can be what keeps the count at 2.
  ajustes.estadoRobot = false;
  expect(trasMinutos(90)).toBe(2);
});
