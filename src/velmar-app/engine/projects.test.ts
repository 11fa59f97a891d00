import { expect, test } from 'vitest';
import type { FocusSessionRecord, TaskRecord } from './planning-records';
import {
  listProjects,
  newLogEntry,
  newProject,
  type ProjectRecord,
  recognizeProjectForTask,
  type StoredProject,
  withLogEntry,
  withoutProject,
} from './projects';

const now = new Date(2026, 9, 14, 10, 30);
const today = '2026-10-14';

const project = (idProyecto: number, fields: Partial<StoredProject> = {}): StoredProject => ({
  ...newProject({ nombre: `Local ${idProyecto}` }, { idProyecto, idUsuario: 1 }, now),
  bitacoraManual: [],
  ...fields,
});

const bakery = project(1, {
  nombre: 'Pan de Olmo',
  palabrasClave: ['hornos', 'ok'],
  objetivoPrincipal: 'Lograr diez cafeterías',
});
const other = project(2, { nombre: 'Xy', palabrasClave: [], objetivoPrincipal: '' });

const task = (fields: Partial<TaskRecord>) => ({ idTarea: 7, fechaProgramada: today, ...fields }) as TaskRecord;

test.each([
  ['its name', { titulo: 'Llevar PAN DE OLMO al mercado' }, 99, 'Menciona «Pan de Olmo»'],
  ['a word of its name, also inside of another', { titulo: 'Podar los olmos' }, 45, 'Coincide con «Pan de Olmo»'],
  ['a keyword', { descripcion: 'revisar los Hornos' }, 55, 'Palabra clave detectada: «hornos»'],
  ['two words of its goal', { titulo: 'Diez cafeterias' }, null, ''],
  ['one word of business', { titulo: 'Preparar pitch para inversionistas', categoria: 'ESTUDIO' }, null, ''],
  [
    'two words of business',
    { titulo: 'Enviar cotización y factura' },
    50,
    'Actividad empresarial detectada (cotizacion)',
  ],
  ['its category', { titulo: 'Pensar', categoria: 'EMPRENDIMIENTO' }, 65, 'Categoría de emprendimiento y empresa'],
  ['the link, whatever it says', { titulo: 'Dormir', idProyecto: 1 }, 100, 'Vinculada directamente al proyecto'],
  ['a link to a project that is gone', { titulo: 'Dormir', idProyecto: 99 }, null, ''],
] as const)('a task is recognised by %s', (_, fields, confidence, reason) => {
  const found = recognizeProjectForTask(fields, [bakery]);
  expect(found?.confianza ?? null).toBe(confidence);
  expect(found?.motivoReconocimiento ?? '').toBe(reason);
});

test.each([
  ['one word of business', 'Vender marca', 1],
  ['two words of business', 'Vender marca y servicio', 2],
])('a venture of nobody in particular with %s goes to project %3$s', (_, titulo, idProyecto) => {
  const found = recognizeProjectForTask({ titulo, categoria: 'EMPRENDIMIENTO' }, [bakery, other]);
  expect(found?.proyecto.idProyecto).toBe(idProyecto);
});

test("a company's only project takes the work without other signs", () => {
  const company = project(3, { tipo: 'EMPRESA', nombre: 'Ñu' });
  const work = { titulo: 'Ordenar escritorio', categoria: 'TRABAJO' } as const;
  expect(recognizeProjectForTask(work, [company])?.confianza).toBe(40);
  expect(recognizeProjectForTask(work, [company, other])).toBeNull();
});

const list = (
  stored: StoredProject,
  tasks: Partial<TaskRecord>[] = [],
  sessions: Partial<FocusSessionRecord>[] = [],
): ProjectRecord => {
  const linked = tasks.map((fields, index) => task({ idTarea: index + 1, idProyecto: stored.idProyecto, ...fields }));
  const { proyectos } = listProjects(
    { projects: [stored], tasks: linked, sessions: sessions as FocusSessionRecord[] },
    now,
  );
  return proyectos[0] as ProjectRecord;
};

test('figures count real minutes, else what a completed task was meant to take', () => {
  const { metricas } = list(
    project(1, {
      metaHorasSemanal: 0.5,
      bitacoraManual: [newLogEntry({ titulo: 'Nota', minutosDedicados: 15, fecha: '2026-10-07' })],
    }),
    [
      { estado: 'COMPLETADA' },
      { estado: 'COMPLETADA', minutosEstimados: 90, minutosRealesAcumulados: 10 },
      { estado: 'PENDIENTE', minutosEstimados: 60 },
      { estado: 'PENDIENTE', minutosRealesAcumulados: 5, fechaProgramada: '2026-10-20' },
      { estado: 'COMPLETADA', minutosEstimados: 40, fechaProgramada: '2026-10-07' },
    ],
  );
  expect(metricas).toEqual({
    minutosTotalesDedicados: 95,
    horasTotalesDedicadas: 1.6,
    minutosSemanaActual: 40,
    horasSemanaActual: 0.7,
    porcentajeMetaSemanal: 67,
    tareasTotalesVinculadas: 5,
    tareasCompletadas: 3,
    tareasPendientes: 2,
    diasActivosProyecto: 3,
  });
});

test('the path knows stages and their milestones; an unknown stage is the first one', () => {
  const states = (etapa: string) =>
    list(project(1, { etapa } as StoredProject)).rutaProgreso.map(({ estado }) => estado);
  expect(states('DESARROLLO')).toEqual(['COMPLETADA', 'COMPLETADA', 'ACTUAL', 'PENDIENTE', 'PENDIENTE']);
  expect(states('OTRA')).toEqual(['ACTUAL', 'PENDIENTE', 'PENDIENTE', 'PENDIENTE', 'PENDIENTE']);
  expect(list(project(1)).rutaProgreso[1]?.hitos.map(({ idHito }) => idHito)).toEqual(['hito-2']);
});

test('the logbook joins notes, clock and completed tasks, newest first, fifty at most', () => {
  const note = newLogEntry({ titulo: 'Nota', hora: '12:00' }, now);
  const { bitacora } = list(
    project(1, { bitacoraManual: [note] }),
    [
      { titulo: 'Con reloj', estado: 'COMPLETADA' },
      { titulo: 'Sin reloj', estado: 'COMPLETADA', horaInicio: '11:00' },
    ],
    [{ idSesion: 5, idTarea: 1, segundosTotalesInvertidos: 20, fechaInicio: now.toISOString() }],
  );
  expect(bitacora.map(({ titulo, hora, minutosDedicados }) => [titulo, hora, minutosDedicados])).toEqual([
    ['Nota', '12:00', 0],
    ['Tarea completada: Sin reloj', '11:00', 25],
    ['Sesión de enfoque: Con reloj', '10:30', 1],
  ]);
  const many = Array.from({ length: 60 }, () => ({ estado: 'COMPLETADA' }) as const);
  expect(list(project(1), many).bitacora).toHaveLength(50);
});

test('a new entry stands first, moves the project to its stage, and keeps what only the computed logbook held', () => {
  const [old, focus] = [
    newLogEntry({ titulo: 'Antes' }, now),
    { ...newLogEntry({ titulo: 'Reloj' }, now), tipoEntrada: 'SESION_ENFOQUE' as const },
  ];
  const received = { ...project(1), bitacoraManual: undefined, bitacora: [focus, old] } as StoredProject;
  const entry = newLogEntry({ titulo: ' Ahora ', minutosDedicados: -5 }, now);
  const changed = withLogEntry(received, entry, 'OPERACION', now);
  expect(changed.bitacoraManual?.map(({ titulo }) => titulo)).toEqual(['Ahora', 'Antes']);
  expect(changed.bitacoraManual?.[0]?.minutosDedicados).toBe(0);
  expect(changed.etapa).toBe('OPERACION');
  expect(withLogEntry(changed, entry, 'IDEA', now).etapa).toBe('OPERACION');
});

test('tasks of a deleted project lose link and recognition, others stay as they are', () => {
  const [mine, theirs] = [
    task({ idProyecto: null, idProyectoReconocido: -5, motivoReconocimiento: 'x', confianzaReconocimiento: 50 }),
    task({ idProyecto: 2, idProyectoReconocido: 2 }),
  ];
  expect(withoutProject([mine, theirs], [41, -5])).toEqual([
    task({ idProyecto: null, idProyectoReconocido: null }),
    theirs,
  ]);
});
