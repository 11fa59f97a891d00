import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { leerPeriodo } from '../../comun/datos/calificaciones/clases';
import { type Apuntes, lugarDe, ponerApuntes } from '../sin-guardar/en-dispositivo';
import { clase } from './clase-de-prueba';
import { eleccion } from './eleccion';
import { buscarAnterior, puedenSerDelAnterior } from './periodo-anterior';

const periodo = (Id_Periodo: number, Fecha_Inicio: string, Estado: string) =>
  leerPeriodo({ Id_Periodo, Id_Ciclo: 'C1', Nombre: `Parcial ${Id_Periodo}`, Fecha_Inicio, Estado });

/** The class's final grades in the former period: `null` where a student has none. */
type Notas = (number | null)[];

const filasDe = (notas: Notas) =>
  notas.map((Calificacion_Final, lugar) => ({ Id_Alumnado: lugar + 1, Calificacion_Final }));

/** Has the device remember the class as it was when it was last graded there. */
function recordar(notas: Notas): void {
  const obtenerGradebookGrupo = async () => ({ gradebookData: filasDe(notas) });
  const DB = { obtenerGradebookGrupo, obtenerColaCalificaciones: async () => [] };
  vi.stubGlobal('TesmorOffline', { DB, Env: { isOnline: () => true } });
}

/** Opens the gradebook on that day, with this class and this state of the former period. Without `notas` nobody answers. */
function abrirEl(dia: string, estado: string, notas?: Notas): void {
  vi.useFakeTimers({ now: new Date(`${dia}T08:00:00`), toFake: ['Date'] });
  abrirPagina('https://tesmor.example/profesor/captura-calificaciones.html');
  eleccion.catalogos.periodos = [
    periodo(1, '2026-08-24', estado),
    periodo(2, '2026-11-23', 'ACTIVO'),
    periodo(3, '2027-03-01', 'PLANIFICADO'),
  ];
  const data = notas && filasDe(notas);
  vi.stubGlobal('fetch', async () => (data ? Response.json({ success: true, data }) : Response.error()));
}

const enPeriodo = (idPeriodo: string) => ({ idPeriodo, idMateria: 'MAT', idGrado: '3', idGrupo: 'A' });

const FALTA_UNO = expect.stringContaining('Sin calificar: 1 alumno.');
const SIN_CALIFICAR = expect.stringContaining('este grupo quedó sin calificar. Pide a control escolar');
const PARA_CORREGIR = expect.stringContaining('Para completarlo o corregirlo');
const SE_CORRIGE = 'Parcial 1 todavía recibe correcciones.';

const NADA = { quedaAlgo: false, texto: '' };

test.each<[string, string, string, Notas | undefined, object]>([
  ['the next morning', '2026-11-23', 'EN_CAPTURA', [8, null], { quedaAlgo: true, texto: FALTA_UNO }],
  ['after the holidays', '2027-01-11', 'EN_CAPTURA', [8, null], { quedaAlgo: true, texto: FALTA_UNO }],
  ['once all are graded, and may be corrected', '2026-12-06', 'EN_CAPTURA', [8, 9], { texto: SE_CORRIGE }],
  ['two weeks after all are graded', '2026-12-07', 'EN_CAPTURA', [8, 9], NADA],
  ['where nobody answers', '2026-11-23', 'EN_CAPTURA', undefined, { quedaAlgo: false, texto: SE_CORRIGE }],
  ['where nobody answers, after the holidays', '2027-01-11', 'EN_CAPTURA', undefined, { quedaAlgo: false, texto: '' }],
  ['once it is closed', '2026-11-23', 'CERRADO', [8, null], { quedaAlgo: false, texto: PARA_CORREGIR }],
  ['once it is closed and nobody is graded', '2026-11-25', 'CERRADO', [null, null], { texto: SIN_CALIFICAR }],
  ['on its last days, where it is closed already', '2026-11-20', 'CERRADO', [null, null], { texto: SIN_CALIFICAR }],
  ['of a closed one in which it had no students', '2026-11-25', 'CERRADO', [], { quedaAlgo: false, texto: '' }],
])('how a class stands in the former period is told %s', async (_, dia, estado, notas, esperado) => {
  abrirEl(dia, estado, notas);
  expect(await buscarAnterior(enPeriodo('2'))).toMatchObject({ id: '1', ...esperado });
});

test('weeks after a period was closed its grades are asked for only where the device knows that some were lacking', async () => {
  abrirEl('2027-01-11', 'CERRADO', [8, null]);
  expect(await buscarAnterior(enPeriodo('2'))).toBeUndefined();
  recordar([8, null]);
  expect(await buscarAnterior(enPeriodo('2'))).toMatchObject({ cerrado: true, texto: '' });
});

const escribir = (...ids: number[]) => Object.fromEntries(ids.map((id) => [id, { calificacion: '9' }]));

/** January's case: some were published before the holidays, the others are typed after them. */
const ANTES_DE_VACACIONES: Notas = [8, null, null, null];

test.each<[string, string, string, Notas | undefined, object, boolean]>([
  ['all on its last days', '2027-02-25', 'EN_CAPTURA', [8, 9, 7, 10], escribir(1, 2, 3, 4), false],
  ['all, where one came later', '2027-02-25', 'EN_CAPTURA', [8, 9, 7, null], escribir(1, 2, 3, 4), false],
  [
    'all, where one came later, and the former one is closed',
    '2027-02-25',
    'CERRADO',
    [8, 9, 7, null],
    escribir(1, 2, 3, 4),
    false,
  ],
  ['all without a network', '2027-02-25', 'EN_CAPTURA', undefined, escribir(1, 2, 3, 4), false],
  ['the others after the holidays', '2027-01-08', 'EN_CAPTURA', ANTES_DE_VACACIONES, escribir(2, 3, 4), true],
  [
    'a remark alone after the holidays',
    '2027-01-08',
    'EN_CAPTURA',
    ANTES_DE_VACACIONES,
    { 2: { observaciones: 'Exenta' } },
    false,
  ],
  ['only who came since', '2027-01-08', 'EN_CAPTURA', [null], escribir(2, 3), false],
  ['one that may correct the former', '2026-11-30', 'EN_CAPTURA', [8, 9, 7, 10], escribir(1), true],
  ['all on its first days without a network', '2026-11-30', 'EN_CAPTURA', undefined, escribir(1, 2, 3, 4), true],
])(
  'whoever grades %s is asked of which period that is only where nobody else can know',
  async (_, dia, estado, notas, escritas, sePregunta) => {
    abrirEl(dia, estado, notas);
    if (notas) recordar(notas);
    const actual = clase(filasDe([null, null, null, null]));
    ponerApuntes(lugarDe(actual), escritas as Apuntes<unknown>);
    const anterior = await buscarAnterior(actual);
    expect(anterior && puedenSerDelAnterior(actual, anterior)).toBe(sePregunta);
  },
);

test('who has chosen a later period means that', async () => {
  abrirEl('2026-11-23', 'EN_CAPTURA', [8, null]);
  expect(await buscarAnterior(enPeriodo('3'))).toBeUndefined();
});

test.each<[string, Notas, string, object, boolean]>([
  ['a grade', [8, null], '', { calificacion: '9' }, true],
  ['a remark on a grade', [8, 9], '', { observaciones: 'Mejoró' }, true],
  ['a remark without a grade', [8, null], '', { observaciones: 'Exenta' }, false],
  ['a mark in an activity', [8, null], '5', { valor: '9' }, true],
  ['a comment without a mark', [8, null], '5', { retroalimentacion: 'No entregó' }, false],
])(
  'the teacher is sent to the office for %s that was left unsaved, if it can be saved',
  async (_, notas, idActividad, apunte, seAvisa) => {
    abrirEl('2027-01-11', 'CERRADO', notas);
    recordar(notas);
    ponerApuntes(lugarDe(enPeriodo('1'), idActividad), { 2: apunte });
    const hallado = await buscarAnterior(enPeriodo('2'));
    expect(hallado?.texto.startsWith('Tienes calificaciones sin guardar')).toBe(seAvisa);
  },
);
