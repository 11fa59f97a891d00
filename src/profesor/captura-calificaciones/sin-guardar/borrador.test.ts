import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, almacenCon } from '../../../runtime/pagina-de-prueba';
import { CLAVE } from '../../../runtime/sesion/claves';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import { actividad, clase } from '../clases/clase-de-prueba';
import { capturaDe } from '../rapida/captura';
import {
  apuntar,
  borradorDe,
  conOtraGuardada,
  escritoDe,
  hayBorrador,
  mientrasSeGuarda,
  olvidar,
  olvidarLoQueLlego,
  tieneFinal,
} from './borrador';
import { apuntesEn, lugarDe, ponerApuntes, quedaSinGuardar } from './en-dispositivo';
import { recogerApuntes } from './otro-nombre';

const deA = clase([
  { Id_Alumnado: 1, Calificacion_Final: 8 },
  { Id_Alumnado: 2 },
  { Id_Alumnado: 3, Calificacion_Final: 70 },
]);
const [ana, beto, eva] = deA.alumnos as [AlumnoCalificado, AlumnoCalificado, AlumnoCalificado];

beforeEach(() => {
  vi.resetModules();
  abrirPagina('https://secundaria7.tesmor.example/profesor/captura-calificaciones.html');
  olvidar(deA, borradorDe(deA));
});

test('what is typed survives the page, for its own class only', async () => {
  apuntar(deA, [[beto, { calificacion: '9' }]]);
  const otraPagina = await import('./borrador');
  expect(otraPagina.borradorDe(deA)).toEqual({ 2: { calificacion: '9', sobre: '' } });
  expect(otraPagina.borradorDe({ ...deA, idGrado: '1' })).toEqual({});
});

test('what is typed follows its students where their class gets another name', () => {
  apuntar(deA, [
    [ana, { calificacion: '9' }],
    [beto, { calificacion: '7' }],
  ]);
  ponerApuntes(lugarDe(deA, '5'), { 2: { valor: '8' } });
  const manana = clase([{ Id_Alumnado: 2 }], { idGrupo: '3-A-MAT', actividades: [actividad(5, 10)] });
  recogerApuntes(manana);
  expect(borradorDe(manana)).toMatchObject({ 2: { calificacion: '7' } });
  expect(apuntesEn(lugarDe(manana, '5'))).toEqual({ 2: { valor: '8' } });
  expect(borradorDe(deA)).toMatchObject({ 1: { calificacion: '9' } });
  expect(hayBorrador({ ...deA, alumnos: [beto] })).toBe(false);
});

test('what a teacher types while the office is signed in in another tab is there once she is back', () => {
  localStorage.setItem('tesmor_tenant_id', 'secundaria7');
  localStorage.setItem('tesmor_offline_propietario', JSON.stringify({ tenant: 'secundaria7', profesor: 'P1' }));
  apuntar(deA, [[beto, { calificacion: '9' }]]);
  localStorage.setItem('tesmor_cached_profesor', '{"id":"P1"}');
  expect(borradorDe(deA)).toMatchObject({ 2: { calificacion: '9' } });
});

test('what a full device can no longer keep does not come back older than it was', async () => {
  apuntar(deA, [
    [ana, { calificacion: '9', observaciones: 'Bien' }],
    [beto, { calificacion: '7' }],
  ]);
  const cabe = localStorage.getItem(lugarDe(deA))?.length ?? 0;
  const guardar = localStorage.setItem.bind(localStorage);
  const lleno = almacenCon((clave, valor) => {
    if (valor.length > cabe) throw new Error('The device is full.');
    guardar(clave, valor);
  });
  vi.stubGlobal('localStorage', lleno);
  apuntar(deA, [[ana, { calificacion: '10' }]]);
  const deBeto = { calificacion: '7', sobre: '' };
  expect(borradorDe(deA)).toEqual({ 1: { calificacion: '10', observaciones: 'Bien', sobre: '8.0' }, 2: deBeto });
  const otraPagina = await import('./borrador');
  otraPagina.olvidarLoQueLlego(deA);
  expect(otraPagina.borradorDe(deA)).toEqual({ 1: { observaciones: 'Bien' }, 2: deBeto });
  vi.unstubAllGlobals();
});

test('a student has a final grade as soon as it is typed or copied, not only once it is published', () => {
  const tienen = () => deA.alumnos.filter(({ id }) => tieneFinal(deA, id)).map(({ id }) => id);
  expect(tienen()).toEqual([ana.id, eva.id]);
  apuntar(deA, [[beto, { calificacion: '9' }]]);
  expect(tienen()).toEqual([ana.id, beto.id, eva.id]);
});

test('a grade typed back to what is saved is no change', () => {
  apuntar(deA, [[ana, { calificacion: '8.0', observaciones: '' }]]);
  expect(hayBorrador(deA)).toBe(false);
});

test('a save takes what it sent, and nothing that was typed meanwhile', async () => {
  apuntar(deA, [
    [ana, { calificacion: '9' }],
    [beto, { calificacion: '7' }],
  ]);
  const enviado = borradorDe(deA);
  await mientrasSeGuarda(deA, async () => {
    apuntar(deA, [[ana, { calificacion: '8.0' }]]); // back to the old one, which the save is about to replace
    apuntar(deA, [[eva, { observaciones: 'Mejora' }]]);
    olvidar(deA, enviado);
  });
  expect(borradorDe(deA)).toEqual({ 1: { calificacion: '8.0' }, 3: { observaciones: 'Mejora' } });
  expect(escritoDe(beto, borradorDe(deA)).calificacion).toBe('');
});

test('what the server has by now is no longer a draft: a page may have ended during its save', () => {
  apuntar(deA, [
    [ana, { calificacion: '9' }],
    [beto, { calificacion: '7', observaciones: 'Falta un trabajo' }],
  ]);
  const alumnos = [
    { ...ana, final: 9 },
    { ...beto, final: 6 },
  ];
  olvidarLoQueLlego({ ...deA, alumnos });
  expect(borradorDe(deA)).toEqual({ 2: { calificacion: '7', observaciones: 'Falta un trabajo', sobre: '' } });
});

test('a grade that was left unsaved is doubtful once another device has saved a different one, and only then', async () => {
  apuntar(deA, [
    [ana, { calificacion: '9' }],
    [beto, { calificacion: '7' }],
  ]);
  const dudosos = (...finales: (number | undefined)[]) =>
    conOtraGuardada({ ...deA, alumnos: deA.alumnos.map((uno, lugar) => ({ ...uno, final: finales[lugar] })) }).map(
      ({ id }) => id,
    );
  expect(dudosos(8, undefined)).toEqual([]);
  expect(dudosos(9, 7)).toEqual([]);
  expect(dudosos(10, 6)).toEqual(['1', '2']);
  await mientrasSeGuarda(deA, async () => apuntar(deA, [[ana, { calificacion: '9.5' }]]));
  expect(dudosos(9, undefined)).toEqual([]);
});

test('a save takes what the teacher wrote, and nothing else of the table', () => {
  apuntar(deA, [
    [ana, { observaciones: ' Bien ' }],
    [beto, { observaciones: 'Falta nota' }],
    [eva, { calificacion: '' }],
  ]);
  const { escritas, conservan, sinCalificacion, tomado } = capturaDe(deA, borradorDe(deA));
  expect(escritas).toEqual([{ idAlumnado: '1', criterios: [], observaciones: 'Bien' }]);
  expect([conservan, sinCalificacion]).toEqual([[eva], [beto]]);
  olvidar(deA, tomado);
  expect(borradorDe(deA)).toEqual({ 2: { observaciones: 'Falta nota' } });
});

test('the class knows what is not saved in each of its periods, for its own teacher', () => {
  const queda = (idPeriodo: string) => quedaSinGuardar({ ...deA, idPeriodo }, deA.alumnos);
  ponerApuntes(lugarDe({ ...deA, idPeriodo: '1' }, '5'), { 2: { valor: '8' } });
  expect([queda('1'), queda('2')]).toEqual([true, false]);
  localStorage.setItem(CLAVE.profesor, JSON.stringify({ id: 'otro' }));
  expect(queda('1')).toBe(false);
});

test.each([
  ['5.95', 6],
  ['59.95', 6],
  ['84.5', 8.5],
  ['85', 85],
])('a grade typed as %s is sent as it is shown: %d', (calificacion, calificacionFinal) => {
  apuntar(deA, [[beto, { calificacion }]]);
  expect(capturaDe(deA, borradorDe(deA)).escritas).toMatchObject([{ calificacionFinal }]);
});
