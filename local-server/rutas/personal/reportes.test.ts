/*
 * Checks the attendance reports through requests to a test server whose clock stands at the
 * morning of 13 October 2026. Several tests compare reports with one another instead of with fixed
 * figures, so they catch two counts of the same period that disagree. Where a case needs special
 * data, the test changes the server's store directly and then asks for the report.
 */
import { beforeEach, expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { trasladar } from '../../tienda/personas/padron';
import { DOCUMENTOS } from '../../vistas/personal/documentos';

type Fila = Record<string, number>;

/**
 * Set anew before each test, since some tests rename or transfer students in its store.
 */
let servidor: Awaited<ReturnType<typeof abrirPrueba>>;

beforeEach(async () => {
  servidor = await abrirPrueba('2026-10-13T10:20:00');
});

/**
 * Thirteen days, both ends included, up to the day on the server's clock. The test of the printed
 * report counts on that length.
 */
const MES = 'fechaInicio=2026-10-01&fechaFin=2026-10-13';

/**
 * Passing undefined as the query keeps the default month, which lets a test change only the user.
 */
const pedir = (reporte: string, consulta = MES, quien = 'direccion') =>
  servidor.como(quien, 'personal').pedir('GET', `/api/reportes/${reporte}?${consulta}`);

/**
 * A row without the field adds 0, so a misspelt field gives a total of 0 and not NaN.
 */
const sumar = (filas: Fila[], campo: string) => filas.reduce((suma, fila) => suma + (fila[campo] ?? 0), 0);

test('every report of a period counts the same days and lessons', async () => {
  const { data: registros } = await pedir('datos-exportacion-general');
  const faltas = registros.filter(({ Estatus }: { Estatus: string }) => Estatus === 'Faltó').length;
  // No limit is sent, so the ranking returns all its rows and its sum can equal the total.
  for (const reporte of ['tendencia-diaria', 'comparativa-grupos', 'ranking-faltas'])
    expect(sumar((await pedir(reporte)).data, 'Faltas'), reporte).toBe(faltas);

  const { data: clases } = await pedir('clases/estadisticas-generales');
  // The gate counts days and this counts lessons, so the two totals are not expected to match.
  expect(clases.Inasistencias).toBeGreaterThan(faltas);
  for (const reporte of ['tendencia-diaria', 'comparativa-materias', 'ranking-inasistencias'])
    expect(sumar((await pedir(`clases/${reporte}`)).data, 'Inasistencias'), reporte).toBe(clases.Inasistencias);
});

test('the morning and the evening of a letter are two groups', async () => {
  const { data } = await pedir('comparativa-grupos', 'fechaInicio=2026-10-12&fechaFin=2026-10-12');
  // Both the names and their order are checked. Letter A exists in two shifts and carries the
  // shift in its name, while B stands alone without one.
  const deQuinto = data.filter(({ Grado }: { Grado: string }) => Grado === '5°');
  expect(deQuinto.map(({ Grupo }: { Grupo: string }) => Grupo)).toEqual(['A Matutino', 'A Vespertino', 'B']);
  const { data: ausentes } = await pedir('ranking-faltas', `${MES}&idGrado=5&idGrupo=A&idTurno=VES`);
  expect(new Set(ausentes.map(({ Grupo }: { Grupo: string }) => Grupo))).toEqual(new Set(['A Vespertino']));
});

test('filters and dates narrow a report; without a day in it nothing is made up', async () => {
  const { data: todos } = await pedir('estadisticas-generales');
  // One class on one day, which must hold less than half of the students that the whole school
  // has.
  const delGrupo = 'fechaInicio=2026-10-13&fechaFin=2026-10-13&idGrado=3&idGrupo=A&idTurno=MAT';
  const { data: grupo } = await pedir('estadisticas-generales', delGrupo);
  expect(grupo.TotalAlumnos).toBeLessThan(todos.TotalAlumnos / 2);
  expect(grupo.DiasConRegistros).toBe(1);
  // The end comes before the start, so the period holds no days. Counts are then 0, but an average
  // arrival time has no value and must be null.
  const alReves = 'fechaInicio=2026-10-13&fechaFin=2026-10-01';
  expect((await pedir('estadisticas-generales', alReves)).data).toMatchObject({ Faltas: 0, HoraPromedioLlegada: null });
  expect((await pedir('tendencia-diaria', alReves)).data).toEqual([]);
});

test('a whole control number means that student alone', async () => {
  const [uno, otro] = [...servidor.como('direccion', 'personal').tienda.alumnos.values()];
  if (!uno || !otro) throw new Error('The school has no students');
  // The second student's name now contains the first one's control number, so a plain text search
  // would find both. Only the rule for whole numbers leaves one.
  otro.Nombre_Completo = `${otro.Nombre_Completo} ${uno.Nro_de_Control}`;
  const buscar = async (busqueda: string) => (await pedir('estadisticas-alumno', `busquedaAlumno=${busqueda}`)).data;
  expect(await buscar(uno.Nro_de_Control.slice(0, -1))).not.toHaveLength(1);
  expect(await buscar(uno.Nro_de_Control)).toMatchObject([{ Nombre_Completo: uno.Nombre_Completo }]);
});

test('the days of a student who has left stay on record, though he is no longer counted as enrolled', async () => {
  const { tienda } = servidor.como('direccion', 'personal');
  const [alumno] = [...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo');
  if (!alumno) throw new Error('The school has no students');
  // Splitting gives one piece more than the times the name occurs: five rows with it give 6. Both
  // measurements carry the same extra piece, so they can be compared.
  const suyos = async () =>
    JSON.stringify((await pedir('datos-exportacion-general')).data).split(alumno.Nombre_Completo).length;
  const inscritos = async () => (await pedir('estadisticas-generales')).data.TotalAlumnos;
  const [antes, eran] = [await suyos(), await inscritos()];
  trasladar(tienda, alumno, { Estado_Alu: 'Huerfano' });
  expect(antes).toBeGreaterThan(5);
  // One row fewer is allowed after the transfer, so 10 may become 9 but not 8.
  expect(await suyos()).toBeGreaterThanOrEqual(antes - 1);
  expect(await inscritos()).toBe(eran - 1);
});

test('the head of teachers reads about classes only', async () => {
  expect(await pedir('clases/estadisticas-generales', undefined, 'jefatura')).toMatchObject({ estado: 200 });
  expect(await pedir('estadisticas-generales', undefined, 'jefatura')).toMatchObject({ estado: 403 });
});

test('the printed report counts the days that the screen does, also of who never came', async () => {
  const { tienda } = servidor.como('direccion', 'personal');
  const [ausente] = (await pedir('ranking-faltas')).data;
  const alumno = tienda.alumnoConControl(ausente.Nro_de_Control);
  if (!alumno) throw new Error('nobody was absent');
  const [enPantalla] = (
    await pedir(
      'estadisticas-alumno',
      `busquedaAlumno=${ausente.Nro_de_Control}&fechaInicio=2026-10-01&fechaFin=2026-10-13`,
    )
  ).data;
  // Must cover the same days as the dates asked for above: the 13 days ending on the 13th begin on
  // the 1st.
  const dias = tienda.reloj.ultimosDias(13);
  const papel = DOCUMENTOS.find(({ id }) => id === 'reporte_asistencia');
  // If the document or its table is absent, filas is undefined and the comparison below fails
  // instead of being skipped.
  const { filas } = papel?.tabla?.(tienda, { alumnos: [alumno], dias, clase: '', esDeLaClase: () => true }) ?? {};
  expect(filas?.[0]?.slice(3)).toEqual([enPantalla.TotalRegistros, enPantalla.Faltas]);
  // Keeps the equality above from passing merely because both sides are 0.
  expect(enPantalla.Faltas).toBeGreaterThan(0);
});
