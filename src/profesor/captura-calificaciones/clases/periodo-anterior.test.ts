import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { leerPeriodo } from '../../comun/datos/calificaciones/clases';
import { lugarDe, ponerApuntes } from '../sin-guardar/en-dispositivo';
import { eleccion } from './eleccion';
import { buscarAnterior } from './periodo-anterior';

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

const NADA = { quedaAlgo: false, texto: '', puedenSerSuyas: false };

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
  expect(await buscarAnterior(enPeriodo('2'))).toMatchObject({ id: '1', puedenSerSuyas: true, ...esperado });
});

test('weeks after a period was closed its grades are asked for only where the device knows that some were lacking', async () => {
  abrirEl('2027-01-11', 'CERRADO', [8, null]);
  expect(await buscarAnterior(enPeriodo('2'))).toBeUndefined();
  recordar([8, null]);
  expect(await buscarAnterior(enPeriodo('2'))).toMatchObject({ cerrado: true, texto: '', puedenSerSuyas: true });
});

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
