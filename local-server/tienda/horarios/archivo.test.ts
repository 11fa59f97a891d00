/*
 * Checks what weekly timetables look like after whole weeks are handed in as files, through the
 * office's two requests: one that tells what a week would replace and one that puts it in place.
 * abrirOficina opens a store with a clock that can be set, and its entregar sends both requests in
 * order, because the ids that have to give way come from the first answer. The tests read weeks
 * from the store, hand them in changed, wrong or repeated, and compare the store afterwards.
 * Within a test the hand-ins build on each other, so their order and the moves of the clock
 * matter.
 */
import { expect, test } from 'vitest';
import { formatearFecha } from '../../../src/runtime/formato/fecha';
import { Azar } from '../../azar';
import { type Clase, claveDeClase, type DiaSemana } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { horariosAnteriores } from '../../vistas/profesor/reporte';
import { laCalifica } from '../calificaciones';
import { asignar } from '../personas/plantilla';
import { mismaClase, type Tienda } from '../tienda';
import { leccionesDe } from './choques';

/**
 * Both are strings and go through Number later. DIAS is how many random runs each date gets,
 * SEMILLA the first seed: by default the runs use 302, 303 and 304.
 */
const { DIAS = '3', SEMILLA = '302' } = process.env;

const A: Clase = { Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' };
const B: Clase = { ...A, Id_Grupo: 'B' };

/**
 * Sorts the array it is given, in place. Days compare by name and not by calendar, so Jueves comes
 * before Lunes; that is enough, since both sides of a comparison are sorted alike.
 */
const enOrden = <Fila extends { dia: string; horaInicio: string }>(semana: Fila[]) =>
  semana.sort((una, otra) => `${una.dia}${una.horaInicio}`.localeCompare(`${otra.dia}${otra.horaInicio}`));

/**
 * The five days form one closed round, so no day keeps its place and no two days land on the same
 * one. Lessons that did not overlap before the change do not overlap after it.
 */
const CAMBIO: Partial<Record<DiaSemana, DiaSemana>> = {
  Lunes: 'Martes',
  Martes: 'Miércoles',
  Miércoles: 'Viernes',
  Jueves: 'Lunes',
  Viernes: 'Jueves',
};

/** Gives a week with its days in another order. */
const enOtroDia = <Fila extends { dia: DiaSemana }>(semana: Fila[]) =>
  semana.map((una) => ({ ...una, dia: CAMBIO[una.dia] ?? una.dia }));

/** Adds the next school year. Offices have given it the name of this one. */
function crearOtroCiclo({ ciclos }: Tienda, Fecha_Inicio = '2027-08-23') {
  const viejo = ciclos.at(-1) ?? expect.fail();
  // The copy keeps Nombre_Ciclo, so the two years differ by Id_Ciclo and dates alone. It goes to
  // the end of the list, where ciclos.at(-1) finds it.
  ciclos.push({ ...viejo, Id_Ciclo: 'C-NUEVO', Fecha_Inicio, Fecha_Fin: '2028-07-14' });
  return viejo;
}

/** Opens a school's office, which hands in timetables as files. */
async function abrirOficina(momento?: string) {
  const { reloj, como } = await abrirPrueba(momento);
  const oficina = () => como('control', 'personal');
  const { tienda } = oficina();
  /** Gives a class's week as the rows of a file. */
  const semanaDe = (clase: Clase) =>
    enOrden(
      leccionesDe(tienda)
        .filter(({ carga }) => mismaClase(carga, clase))
        .map(({ carga, lugar }) => ({
          idMateria: carga.Id_Materia,
          idProfesor: carga.Id_Profesor,
          dia: lugar.Dia_Semana,
          horaInicio: lugar.Hora_Inicio,
          horaFin: lugar.Hora_Fin,
          aula: lugar.Aula,
        })),
    );
  type Semana = ReturnType<typeof semanaDe>;
  // Every row gets the class that is passed in, wherever the rows were read. Handing in B's week
  // for A therefore sends B's subjects and teachers under 1-A-MAT, which is how a wrong file is
  // made here.
  const pedir = (que: string, { Id_Grado, Id_Grupo, Id_Turno }: Clase, filas: Semana, destino = {}) => {
    const horarios = filas.map((una) => ({ ...una, idGrupo: `${Id_Grado}-${Id_Grupo}-${Id_Turno}` }));
    return oficina().pedir('POST', `/api/horarios-clases/ia-${que}`, { horarios, ...destino });
  };
  const dadas = () => leccionesDe(tienda).map(({ lugar }) => lugar.Id_Horario_Clase);
  type Grupo = Record<'Reemplazadas' | 'Restantes', { Id_Horario_Clase: number }[]> & { Grupo: string; Nuevas: number };
  type Relevo = { Id_Ciclo: string; Nombre_Ciclo: string; Grupos: [Grupo, ...Grupo[]] };
  /** Asks what a week replaces in the last of the years that it may be for: of its class first, then of others. */
  async function revisar(clase: Clase, filas: Semana): Promise<Relevo> {
    return (await pedir('revisar', clase, filas)).data.at(-1);
  }
  /** Authorises a week in the place of what its class has, or of what stands in its way alone. */
  async function entregar(clase: Clase, filas: Semana, { agrega = false } = {}) {
    const { Id_Ciclo: idCiclo, Nombre_Ciclo: periodoEscolar, Grupos } = await revisar(clase, filas);
    // A class that gets new rows gives up its whole week, also hours that the file does not touch;
    // a class without new rows loses only what is in the way. With agrega the first kind is
    // treated like the second, so the rest of its week stays.
    const ceden = Grupos.flatMap(({ Nuevas, Reemplazadas, Restantes }) =>
      Nuevas && !agrega ? [...Reemplazadas, ...Restantes] : Reemplazadas,
    ).map(({ Id_Horario_Clase }) => Id_Horario_Clase);
    // Has to be read before the week goes in, as these are the lessons that must still be there
    // afterwards.
    const quedan = dadas().filter((id) => !ceden.includes(id));
    // The count covers all rows and not just new lessons, because implementar also returns those
    // that stood already and were kept.
    expect(await pedir('implementar', clase, filas, { idCiclo, periodoEscolar, ceden })).toMatchObject({
      creados: { length: filas.length },
    });
    expect(dadas()).toEqual(expect.arrayContaining(quedan));
  }
  // The map leaves one entry for each class. The entries are copies, so a later change to a stored
  // assignment does not alter the list of classes.
  const clases = [...new Map(leccionesDe(tienda).map(({ carga }) => [claveDeClase(carga), { ...carga }])).values()];
  return { reloj, tienda, clases, pedir, semanaDe, revisar, entregar };
}

test('a file handed in for the wrong class takes two weeks, says so before, and the right files bring both back', async () => {
  const { tienda, semanaDe, revisar, entregar } = await abrirOficina();
  // Compares ids and not just contents: after the right files B must have the very lessons it had
  // before, not new ones that look the same.
  const leccionesDeB = () => tienda.semanaDe(B).map(({ Id_Horario_Clase }) => Id_Horario_Clase);
  const antes = leccionesDeB();
  // The second round starts from what the first has restored. In it B's file comes first and takes
  // the week back from A, which then has to get its own.
  for (const orden of [
    [A, B],
    [B, A],
  ] as const) {
    const buenas = new Map(orden.map((clase) => [clase, semanaDe(clase)]));
    const deB = buenas.get(B) ?? [];
    // B has no new rows but is listed all the same, because its teachers are now needed at the
    // same hours for A. All its lessons are replaced and nothing remains.
    expect((await revisar(A, deB)).Grupos).toMatchObject([
      { Grupo: 'A', Nuevas: deB.length, Reemplazadas: { length: buenas.get(A)?.length }, Restantes: [] },
      { Grupo: 'B', Nuevas: 0, Reemplazadas: { length: deB.length }, Restantes: [] },
    ]);
    await entregar(A, deB);
    expect([semanaDe(A), semanaDe(B)]).toEqual([deB, []]);
    for (const [clase, semana] of buenas) await entregar(clase, semana);
    for (const [clase, semana] of buenas) expect(semanaDe(clase)).toEqual(semana);
    expect(leccionesDeB()).toEqual(antes);
  }
});

test('two hours of tutoring come on top of the week, and corrected they take their own place', async () => {
  const { semanaDe, entregar } = await abrirOficina();
  const [primera = expect.fail(), ...demas] = semanaDe(A);
  const enLaTarde = (aula: string) =>
    (['Martes', 'Jueves'] as const).map((dia) => ({ ...primera, dia, horaInicio: '16:00', horaFin: '16:50', aula }));
  // The second round has the same hours in another room. The lessons of the first round are in the
  // way, being of the same class, and give way even with agrega; the week ends up with two extra
  // lessons, not four.
  for (const aula of ['Salón 7', 'Salón 8']) {
    await entregar(A, enLaTarde(aula), { agrega: true });
    expect(semanaDe(A)).toEqual(enOrden([primera, ...demas, ...enLaTarde(aula)]));
  }
});

test('what a file has taken from others stays off until it is planned again, also once the school year is over', async () => {
  const { reloj, clases, semanaDe, entregar } = await abrirOficina('2027-04-20T10:20:00');
  const deOtros = () => clases.flatMap((clase) => (mismaClase(clase, A) ? [] : semanaDe(clase)));
  const [deA, antes] = [semanaDe(A), deOtros()];
  // On their new days A's teachers are needed where they teach other classes, so those classes
  // lose lessons.
  await entregar(A, enOtroDia(deA));
  const quedan = deOtros();
  expect(quedan.length).toBeLessThan(antes.length);
  // A's own week frees those hours again, but nothing puts the other classes' lessons back: they
  // must equal what was left, not what there was at first.
  await entregar(A, deA);
  expect([semanaDe(A), deOtros()]).toEqual([deA, quedan]);
  reloj.poner('2027-07-31T10:20:00');
  expect([semanaDe(A), deOtros()]).toEqual([deA, quedan]);
});

test('a file for a year that begins before this one has ended is refused with the dates of both', async () => {
  const { tienda, pedir, semanaDe } = await abrirOficina('2027-07-01T10:20:00');
  // The new year starts on the very day the old one ends. One shared day is enough for seCruzan,
  // which compares the dates inclusively.
  const { Fecha_Fin } = crearOtroCiclo(tienda, tienda.ciclos.at(-1)?.Fecha_Fin);
  const implementar = () => pedir('implementar', A, semanaDe(A), { idCiclo: 'C-NUEVO' });
  const dia = formatearFecha(Fecha_Fin);
  const { estado, message } = await implementar();
  expect([estado, message]).toEqual([409, expect.stringMatching(`^Fila 1: .*termina el ${dia} y .*empieza el ${dia}`)]);
  // Without the added year, C-NUEVO no longer names any cycle, so the same request is refused for
  // another reason.
  tienda.ciclos.pop();
  expect(await implementar()).toMatchObject({ estado: 409, message: expect.stringContaining('Elige otro') });
});

// The dates are the day on which the files come in and a day whose lessons must not be changed by
// them.
test.each([
  ['in October', '2026-10-13', '2026-10-12'],
  ['in July, for the next year', '2027-07-01', '2027-07-02'],
  ['in the holidays', '2027-08-10', '2027-07-02'],
  ['in the first week', '2027-08-25', '2027-08-24'],
])(
  'all classes’ files, in any order, twice and with a mistake in between, leave each class with its own week: %s',
  async (_, dia, yaDado) => {
    // Compares text: 2027-07-01 is greater than 2027 because it is longer with the same start,
    // while 2026-10-13 is smaller.
    const enVerano = dia > '2027';
    for (let vida = 0; vida < Number(DIAS); vida++) {
      // The seed holds the date and the number of the run, so a failed run can be repeated: its
      // second run comes back with SEMILLA=303 and DIAS=1.
      const azar = new Azar(`oficina ${dia} ${Number(SEMILLA) + vida}`);
      const { reloj, tienda, clases, semanaDe, entregar } = await abrirOficina(
        enVerano ? '2027-04-20T10:20:00' : undefined,
      );
      if (enVerano) crearOtroCiclo(tienda);
      const cambian = azar.numero() < 0.5;
      const enPapel = clases.map((clase) => {
        const todas = semanaDe(clase);
        // Last year's lessons of a subject that the new year lacks would go on.
        const esLaPrimera = (una: (typeof todas)[number]) =>
          una === todas.find((otra) => otra.idMateria === una.idMateria);
        // The first lesson of each subject always stays and the others are dropped about one time
        // in ten, so no subject disappears from a week.
        const semana = todas.filter((una) => esLaPrimera(una) || azar.numero() < 0.9);
        // All classes change days by the same rule in a run, so their weeks fit together as well
        // as before and no right file takes lessons from another.
        return { clase, semana: cambian ? enOrden(enOtroDia(semana)) : semana };
      });
      reloj.poner(`${dia}T10:20:00`);
      const lecciones = () => [...tienda.horariosClase.values()].filter((una) => tienda.esLectivo(una, yaDado));
      const antes = lecciones();
      for (let vuelta = 0; vuelta < 2; vuelta++) {
        // The mistake happens only when both picks are of the same grade, and may be none at all
        // if they are the same class. The right files of all classes follow it.
        const [una, otra] = [azar.uno(enPapel), azar.uno(enPapel)];
        if (una.clase.Id_Grado === otra.clase.Id_Grado) await entregar(una.clase, otra.semana);
        for (const { clase, semana } of enPapel.toSorted(() => azar.numero() - 0.5)) await entregar(clase, semana);
        reloj.avanzar(azar.uno([0, 1, 24]) * 3_600_000);
      }
      expect(new Set(lecciones())).toEqual(new Set(antes));
      // For the summer dates the weeks belong to the year that begins on 2027-08-23, so the clock
      // has to pass that day before they can be read as current.
      if (enVerano) reloj.poner('2027-08-30T06:00:00');
      for (const { clase, semana } of enPapel) expect(semanaDe(clase)).toEqual(semana);
    }
  },
  3_600_000,
);

// The first three match PARA_VARIOS, a bare Salón included, and are no room of one's own. Salón 4
// has a number after it, does not match, and can be had by one group at a time.
test.each([
  ['keep their lessons', 'Cancha', true],
  ['keep their lessons', 'Patio cívico', true],
  ['keep their lessons', 'Salón', true],
  ['take them from each other', 'Salón 4', false],
])('two groups that have the same hours %s in «%s»', async (_, aula, caben) => {
  const { semanaDe, revisar, entregar } = await abrirOficina();
  const [deA, deB] = [A, B].map((clase) => semanaDe(clase).map((una) => ({ ...una, aula })));
  if (!deA || !deB) throw new Error('no classes');
  await entregar(A, deA);
  // One group in the answer means that only B itself is concerned. If the room is in dispute, A is
  // listed too.
  expect((await revisar(B, deB)).Grupos.length === 1).toBe(caben);
  await entregar(B, deB);
  expect(semanaDe(B)).toEqual(deB);
  expect(semanaDe(A).length === deA.length).toBe(caben);
});

test('who loses a class before its year begins has no lessons of it to report', async () => {
  const { reloj, tienda, semanaDe, entregar } = await abrirOficina('2027-04-20T10:20:00');
  crearOtroCiclo(tienda);
  const semana = semanaDe(A);
  const [suplido, nuevo] = [...tienda.profesores.values()].slice(-2);
  if (!suplido || !nuevo) throw new Error('nobody teaches');
  // Both files come before the new year starts on 2027-08-23: the first gives a subject to
  // suplido, the second passes it to nuevo. By September suplido has never taught it to A.
  for (const [momento, { Id_Profesor }] of [
    ['2027-07-01T10:20:00', suplido],
    ['2027-08-10T10:20:00', nuevo],
  ] as const) {
    reloj.poner(momento);
    const [{ idMateria } = expect.fail()] = semana;
    await entregar(
      A,
      semana.map((una) => (una.idMateria === idMateria ? { ...una, idProfesor: Id_Profesor } : una)),
    );
  }
  reloj.poner('2027-09-01T10:20:00');
  expect(horariosAnteriores(tienda, suplido).filter((una) => mismaClase(tienda.asignacionDe(una), A))).toEqual([]);
});

test('a week handed in during the school day holds for the rest of it, also for subjects that were given this morning', async () => {
  const { tienda, semanaDe, entregar } = await abrirOficina('2026-10-12T10:00:00');
  const semana = semanaDe(A);
  const horas = [...new Set(semana.map(({ horaInicio, horaFin }) => `${horaInicio} ${horaFin}`))].sort();
  const alReves = semana.map((una) => {
    // Swaps the first hour with the last and so on inwards: with six hours, index 0 takes at(-1)
    // and index 5 takes at(-6). Start and end move as a pair.
    const [horaInicio = '', horaFin = ''] =
      horas.at(-1 - horas.indexOf(`${una.horaInicio} ${una.horaFin}`))?.split(' ') ?? [];
    return { ...una, horaInicio, horaFin };
  });
  await entregar(A, alReves);
  // Goes through all stored lessons by date instead of the current week, since this morning's
  // lessons count for today even after the file has replaced them.
  const hoy = [...tienda.horariosClase.values()]
    .filter((una) => mismaClase(tienda.asignacionDe(una), A) && tienda.esLectivo(una, '2026-10-12'))
    .map((una) => `${una.Hora_Inicio} ${tienda.asignacionDe(una).Id_Materia}`);
  const delLunes = (filas: typeof semana) =>
    filas.filter(({ dia }) => dia === 'Lunes').map((una) => `${una.horaInicio} ${una.idMateria}`);
  // The text starts with the hour, so 09:10 sorts before 10:00, while a lesson that starts at
  // 10:00 sharp is longer than the limit and falls to the new week.
  const yaDadas = delLunes(semana).filter((una) => una < '10:00');
  const porDar = delLunes(alReves).filter((una) => una > '10:00');
  expect(hoy.sort()).toEqual([...yaDadas, ...porDar].sort());
});

test('lessons that a file has planned since yesterday stay where they were given, when the next file comes during the day', async () => {
  const { reloj, tienda, semanaDe, entregar } = await abrirOficina('2026-10-12T10:00:00');
  const buena = semanaDe(A);
  await entregar(A, enOtroDia(semanaDe(A)));
  reloj.poner('2026-10-13T10:25:00');
  // Tuesday's lessons that have begun by 10:25 come from the week planned on Monday. They must
  // survive the return to the former week, which has other lessons on that day.
  const yaEmpezadas = () =>
    tienda
      .semanaDe(A)
      .filter((una) => una.Dia_Semana === 'Martes' && una.Hora_Inicio < '10:25')
      .map((una) => `${una.Hora_Inicio} ${tienda.asignacionDe(una).Id_Materia}`);
  const antes = yaEmpezadas();
  await entregar(A, buena);
  expect(yaEmpezadas()).toEqual(antes);
});

test('a week that is handed in twice in one morning leaves today as it was, for its class and for the others', async () => {
  for (const fecha of ['2026-10-12', '2026-10-13', '2026-10-14', '2026-10-15']) {
    const { reloj, tienda, clases, semanaDe, entregar } = await abrirOficina(`${fecha}T06:50:00`);
    const nueva = enOtroDia(semanaDe(A));
    // The ids are part of the text, so a lesson replaced by an equal one would also show as a
    // change.
    const hoy = () =>
      clases.flatMap((clase) =>
        tienda
          .semanaDe(clase)
          .filter((una) => tienda.estabaEnHorario(una, fecha))
          .map((una) => `${claveDeClase(clase)} ${una.Hora_Inicio} ${una.Id_Horario_Clase}`),
      );
    await entregar(A, nueva);
    const antes = hoy();
    reloj.poner(`${fecha}T12:10:00`);
    // The file asks for what already stands, and implementar keeps such lessons in place although
    // they are among those that give way.
    await entregar(A, nueva);
    expect(hoy()).toEqual(antes);
  }
});

test.each([
  ['who is new to the class', false],
  ['who was down for it already', true],
])(
  'a subject that a file gives to somebody %s goes along with its rolls and its graded work, and comes back with the right file',
  async (_, yaEstaba) => {
    const { tienda, semanaDe, entregar } = await abrirOficina();
    const [actividad = expect.fail()] = tienda.actividades.values();
    const { Id_Profesor, Id_Materia } = actividad;
    const clase = { Id_Grado: actividad.Id_Grado, Id_Grupo: actividad.Id_Grupo, Id_Turno: 'MAT' };
    const buena = semanaDe(clase);
    const quienesLaDan = () =>
      tienda.asignacionesDelGrupo(clase).flatMap((una) => (una.Id_Materia === Id_Materia ? una.Id_Profesor : []));
    const listasDelLunes = (docente: string) =>
      tienda.horariosDelDia(docente, '2026-10-12').filter((una) => {
        const suya = tienda.asignacionDe(una);
        return suya.Id_Materia === Id_Materia && mismaClase(suya, clase);
      });
    const delLunes = listasDelLunes(Id_Profesor);
    // Keeps the later comparison from passing on two empty lists.
    expect(delLunes).not.toEqual([]);
    const nuevo = [...tienda.profesores.keys()].at(-1) ?? expect.fail();
    const carga = { Id_Profesor: nuevo, Id_Materia, Id_Grado: clase.Id_Grado, Id_Turno: 'MAT', Horas_Semana: 5 };
    const [{ Id_Ciclo: Periodo_Escolar } = expect.fail()] = tienda.ciclosEn(tienda.reloj.hoy());
    // Gives the newcomer an assignment but no lessons. relevar skips only a teacher who already
    // has lessons of the subject, so the handover takes place in this case too.
    if (yaEstaba) asignar(tienda, { ...carga, Periodo_Escolar, Activo: true }, [clase.Id_Grupo]);
    const conOtro = buena.map((una) => (una.idMateria === Id_Materia ? { ...una, idProfesor: nuevo } : una));
    // Goes there and back: each time the subject must have exactly one teacher, who may grade the
    // existing activity and finds the same Monday lessons as the first teacher had.
    for (const [semana, docente] of [
      [conOtro, nuevo],
      [buena, Id_Profesor],
    ] as const) {
      await entregar(clase, semana);
      expect([quienesLaDan(), laCalifica(tienda, docente, actividad)]).toEqual([[docente], true]);
      expect(listasDelLunes(docente)).toEqual(delLunes);
    }
  },
);
