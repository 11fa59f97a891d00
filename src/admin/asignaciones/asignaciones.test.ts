import { beforeEach, expect, test, vi } from 'vitest';
import { botonDelDialogo } from '../../runtime/pagina-de-prueba';
import { actualizarEstadisticas } from './cifras';
import { abrirModalEditarAsignacion, prepararEditor } from './editor/editor';
import { hojaDeCarga } from './exportar';
import { filtrar, hayFiltros, prepararFiltros } from './filtro';
import { asignaciones, ciclos, materias, profesores } from './listas';
import { pantalla } from './marcado';
import { cicloActual, faltaPasar, salvedadDe } from './vigencia';

type Crudo = Record<string, unknown>;

/** Has the page ask for its lists, which the server answers like this. */
async function llegan(respuestas: Record<string, Crudo[]>) {
  vi.stubGlobal('fetch', async (direccion: string) =>
    Response.json({ success: true, data: respuestas[direccion.replace('/api/', '')] ?? [] }),
  );
  return Promise.all([asignaciones.traer(), materias.traer(), ciclos.traer()]);
}

const lista = (nombre: string, ...valores: string[]) =>
  `<select name="${nombre}"><option></option>${valores.map((uno) => `<option>${uno}</option>`)}</select>`;

beforeEach(() => {
  document.body.innerHTML = `<b id="stat-cobertura-pro"></b><div id="cifras"></div>
    <form id="filtros">${lista('grado', '3')}${lista('ciclo', 'C1', 'C2', 'C3')}</form>`;
});

const elegir = (nombre: string, valor: string) => {
  const control = document.querySelector<HTMLSelectElement>(`[name="${nombre}"]`);
  if (control) control.value = valor;
};

const DOS_ACTIVOS = ['C1', 'C2', 'C3'].map((Id_Ciclo) => ({ Id_Ciclo, Es_Activo: Id_Ciclo !== 'C3' }));

test.each([
  ['every active cycle, and what names none', DOS_ACTIVOS, '', ['C1 ', 'C2', 'Ene-Jun']],
  ['the chosen cycle', DOS_ACTIVOS, 'C3', ['C3', 'Ene-Jun']],
  ['all while none is active', [{ Id_Ciclo: 'C1', Es_Activo: false }], '', ['C1 ', 'C2', 'C3', 'Ene-Jun']],
])('the load shown is that of %s', async (_, llegados, elegido, quedan) => {
  const filas = ['C1 ', 'C2', 'C3', 'Ene-Jun'].map((Periodo_Escolar) => ({ Periodo_Escolar }));
  const [cargadas] = await llegan({ asignaciones: filas, 'ciclos-escolares': llegados });
  elegir('ciclo', elegido);
  expect(filtrar(cargadas).map(({ ciclo }) => ciclo)).toEqual(quedan.map((uno) => uno.trim()));
});

const deMateria = (Id_Materia: number, estado: Crudo) => ({ Id_Materia, Id_Profesor: 'P1', Id_Grupo: 'A ', ...estado });

test.each([
  ['38%', 8, [{ Activo: 1 }, { Activo: true }, { Activo: false, Estado_Asignacion: 'activa' }, { Activo: 0 }]],
  ['100%', 1, [{ Activo: true }, { Activo: true }]],
  ['0%', 4, []],
  ['--', 0, [{ Activo: true }]],
])('%s of %i subjects have a teacher', async (cobertura, cuantas, estados) => {
  await llegan({
    asignaciones: estados.map((estado, lugar) => deMateria(lugar + 1, estado)),
    materias: Array.from({ length: cuantas }, (_, lugar) => ({ Id_Materia: lugar + 1 })),
  });
  actualizarEstadisticas();
  expect(document.getElementById('stat-cobertura-pro')?.textContent).toBe(cobertura);
});

test('the spreadsheet holds every record, and tells those that have ended', async () => {
  const [filas] = await llegan({
    asignaciones: [
      { Id_Asignacion: 'A1', Id_Grado: '3', Id_Grupo: 'B', Horas_Semana: 5, Activo: true },
      { Id_Asignacion: 'A2', NomGrado: 'Quinto', Activo: 0, Estado_Asignacion: 'INACTIVA' },
    ],
  });
  const { filas: renglones } = hojaDeCarga(filas, '2026-10-13');
  expect(renglones.slice(4).map(({ celdas }) => celdas.map(([valor]) => valor))).toEqual([
    ['A1', '', '', '', '3', 'B', '', 5, 'Activo'],
    ['A2', '', '', '', 'Quinto', '', '', 0, 'Inactivo'],
  ]);
});

test('once a class has something of the new cycle, the subjects that nobody has taken over stand out', async () => {
  const una = { Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT', Activo: true, Periodo_Escolar: 'C0' };
  const [filas] = await llegan({
    asignaciones: [
      { ...una, Id_Asignacion: 'pasada', Id_Materia: 'M1' },
      { ...una, Id_Asignacion: 'nueva', Id_Materia: 'M1', Periodo_Escolar: 'C1' },
      { ...una, Id_Asignacion: 'olvidada', Id_Materia: 'M2' },
      { ...una, Id_Asignacion: 'quitada', Id_Materia: 'M3', Activo: false },
      { ...una, Id_Asignacion: 'de un grupo que aún no empieza', Id_Materia: 'M2', Id_Grupo: 'B' },
    ],
    'ciclos-escolares': [
      { Id_Ciclo: 'C0', Fecha_Fin: '2020-07-10' },
      { Id_Ciclo: 'C1', Es_Activo: true },
    ],
  });
  expect(filas.filter(faltaPasar).map(({ id }) => id)).toEqual(['olvidada']);
});

/** Presses the pencil of group B, in a subject that P1 gives to three groups. */
async function abrirElDeB(Activo = true) {
  document.body.innerHTML = pantalla.markup;
  const una = { Id_Materia: 'M1', Id_Turno: 'MAT', Periodo_Escolar: 'C1', Horas_Semana: 0, Activo: true };
  const con = (Id_Grupo: string, cambios: Crudo = {}) => ({
    ...una,
    Id_Profesor: 'P1 ',
    Id_Asignacion: `de ${Id_Grupo}`,
    Id_Grupo,
    ...cambios,
  });
  const leccion = (Id_Asignacion: string, Id_Profesor: string, Hora_Inicio: string, Hora_Fin: string) => ({
    ...una,
    Id_Grupo: Id_Asignacion.slice(-1),
    Id_Asignacion,
    Id_Profesor,
    Hora_Inicio,
    Hora_Fin,
    Dia_Semana: 'Lunes',
  });
  const respuestas: Record<string, unknown> = {
    asignaciones: [
      con('A', { Horas_Semana: 3 }),
      con('B', { Activo }),
      con('D', { Id_Profesor: 'P3', Periodo_Escolar: 'C0' }),
      con('E', { Id_Profesor: 'P2' }),
      con('E', { Id_Profesor: 'P2', Periodo_Escolar: 'C0', Id_Asignacion: 'antes de E' }),
      con('F', { Id_Profesor: 'P3' }),
    ],
    'ciclos-escolares': [{ Id_Ciclo: 'C0', Fecha_Fin: '2020-07-10' }],
    'asignaciones/de%20B': con('B', { Activo, Observaciones: 'De una compañera' }),
    materias: ['M1', 'M2'].map((Id_Materia) => ({ Id_Materia, Id_Grado: '3' })),
    profesores: ['P1', 'P2', 'P3'].map((Id_Profesor) => ({ Id_Profesor, Nombre_Completo: `Docente ${Id_Profesor}` })),
    'filtros/grupos': ['A', 'B', 'C'].map((Id_Grupo) => ({ Id_Grupo })),
    'horarios-clases': [
      leccion('de A', 'P1', '07:00', '07:50'),
      leccion('de B', 'P1', '08:00', '08:50'),
      leccion('antes de E', 'P2', '08:30', '09:20'), // goes on from last year
      leccion('de F', 'P3', '08:50', '09:40'),
      leccion('de D', 'P3', '08:00', '08:50'), // last year's, of a class that is his no more
    ],
  };
  const enviados: unknown[] = [];
  const direcciones: string[] = [];
  vi.stubGlobal('fetch', async (direccion: string, { method = 'GET', body }: RequestInit = {}) => {
    if (method !== 'GET') {
      enviados.push(JSON.parse(String(body)));
      direcciones.push(`${method} ${direccion}`);
    }
    return Response.json({ success: true, data: respuestas[direccion.replace('/api/', '')] ?? [] });
  });
  prepararEditor();
  await Promise.all([asignaciones.traer(), materias.traer(), profesores.traer(), ciclos.traer()]);
  const grupos = () => [...document.querySelectorAll<HTMLInputElement>('#contenedor-chips-grupos input')];
  await vi.waitFor(() => expect(grupos()).toHaveLength(3));
  await abrirModalEditarAsignacion('de B');
  return { grupos, enviados, direcciones };
}

const dialogo = () => document.querySelector('.swal2-popup.swal2-show')?.textContent ?? '';

test.each([
  ['the notes of a colleague stay, and nobody else is asked about', '', [], '', ['B']],
  ['somebody who is free takes it over', 'P3', [], '', ['B']],
  [
    'who takes it over has another class then',
    'P2',
    [],
    'Docente P2 ya tiene clase a esas horas: lunes de 08:30 a 09:20.',
    ['B'],
  ],
  ['another group is ticked, too', 'P3', ['A'], 'da la materia en A MAT', ['A', 'B']],
])('the pencil of one group changes that group: %s', async (_, idProfesor, pulsados, pregunta, cambian) => {
  const { grupos, enviados, direcciones } = await abrirElDeB();
  expect(grupos().map(({ checked }) => checked)).toEqual([false, true, false]);
  if (idProfesor) elegir('idProfesor', idProfesor);
  for (const grupo of grupos())
    if (pulsados.includes(grupo.labels?.[0]?.textContent?.trim().slice(-1) ?? '')) grupo.click();
  document.querySelector<HTMLFormElement>('#modal-asignacion-datos')?.requestSubmit();
  if (pregunta) {
    await vi.waitFor(() => expect(dialogo()).toContain(pregunta));
    expect(enviados).toEqual([]);
    botonDelDialogo('Sí, con su horario')?.click();
  }
  await vi.waitFor(() => expect(direcciones).toEqual(cambian.map((grupo) => `PUT /api/asignaciones/de%20${grupo}`)));
  expect(enviados.at(-1)).toEqual({
    id_profesor: idProfesor || 'P1',
    id_materia: 'M1',
    id_grupos: ['B'],
    id_grupo: 'B',
    id_turno: 'MAT',
    periodo_escolar: 'C1',
    horas_semana: 5,
    activo: true,
    observaciones: 'De una compañera',
  });
});

test.each([
  ['keep their own hours', '', [3, 5]],
  ['get those that were typed', '7', [7, 7]],
])('classes that a teacher takes over from a colleague %s', async (_, horas, guardadas) => {
  const { grupos, enviados } = await abrirElDeB();
  elegir('idProfesor', 'P3');
  grupos()[0]?.click();
  if (horas) {
    elegir('horas', horas);
    document.querySelector('[name="horas"]')?.dispatchEvent(new Event('input'));
  }
  document.querySelector<HTMLFormElement>('#modal-asignacion-datos')?.requestSubmit();
  await vi.waitFor(() => expect(dialogo()).toContain('da la materia en A MAT'));
  botonDelDialogo('Sí, con su horario')?.click();
  await vi.waitFor(() => expect(enviados).toMatchObject(guardadas.map((horas_semana) => ({ horas_semana }))));
});

test.each([
  ['idProfesor', 'P3', true],
  ['idMateria', 'M2', true],
  ['grupo', 'C', true],
  ['ciclo', 'C0', true],
  ['horas', '7', false],
])('an ended assignment is given again with another teacher, class or year: %s', async (nombre, valor, activo) => {
  const { enviados, grupos } = await abrirElDeB(false);
  if (nombre === 'grupo') for (const grupo of grupos().slice(1)) grupo.click();
  const control = document.querySelector<HTMLSelectElement>(`#modal-asignacion-datos [name="${nombre}"]`);
  if (control) control.value = valor;
  control?.dispatchEvent(new Event('change'));
  document.querySelector<HTMLFormElement>('#modal-asignacion-datos')?.requestSubmit();
  await vi.waitFor(() => expect(enviados).toMatchObject([{ activo }]));
});

test("next year's cycle is active already: all of the load is shown, and new assignments are for today's", async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:00:00'), toFake: ['Date'] });
  document.body.innerHTML = pantalla.markup;
  prepararFiltros();
  const ciclo = (Id_Ciclo: string, Fecha_Inicio: string, Fecha_Fin: string) => ({ Id_Ciclo, Fecha_Inicio, Fecha_Fin });
  const [filas] = await llegan({
    asignaciones: [
      { Id_Asignacion: 'A1', Periodo_Escolar: 'C2', Activo: true },
      { Id_Asignacion: 'A2', Periodo_Escolar: 'C2', Activo: false },
      { Id_Asignacion: 'A3', Periodo_Escolar: 'C3', Activo: true },
      { Id_Asignacion: 'A4', Periodo_Escolar: 'C1', Activo: true },
    ],
    'ciclos-escolares': [
      { ...ciclo('C1', '2025-08-18', '2026-07-10'), Es_Activo: false },
      { ...ciclo('C2', '2026-08-17', '2027-07-09'), Es_Activo: true },
      { ...ciclo('C3', '2027-08-16', '2028-07-07'), Es_Activo: true },
    ],
  });
  expect(filtrar(filas).map(({ id }) => id)).toEqual(['A1', 'A2', 'A3']);
  expect(hayFiltros()).toBe(false);
  expect(filas.map(salvedadDe)).toEqual([undefined, 'Inactiva', 'Próximo ciclo', 'Ciclo terminado']);
  expect(cicloActual()?.id).toBe('C2');
});
