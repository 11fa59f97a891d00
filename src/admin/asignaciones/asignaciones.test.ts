import { beforeEach, expect, test, vi } from 'vitest';
import { actualizarEstadisticas } from './cifras';
import { abrirModalEditarAsignacion, prepararEditor } from './editor/editor';
import { hojaDeCarga } from './exportar';
import { filtrar, hayFiltros, prepararFiltros } from './filtro';
import { asignaciones, ciclos, materias } from './listas';
import { pantalla } from './marcado';
import { cicloDeHoy, salvedadDe } from './vigencia';

type Crudo = Record<string, unknown>;

/** The server answers these from now on, and the page has asked. */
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

test('a change in one shift sends the groups of that shift alone, those that a colleague has added meanwhile included', async () => {
  document.body.innerHTML = pantalla.markup;
  const una = { Id_Profesor: 'P1 ', Id_Materia: 'M1', Id_Turno: 'MAT', Periodo_Escolar: 'C1', Horas_Semana: 0 };
  const con = (Id_Grupo: string, cambios: Crudo = {}) => ({
    ...{ ...una, Id_Asignacion: `de ${Id_Grupo}`, Id_Grupo, Activo: true },
    ...cambios,
  });
  const cargadas = [
    con('A', { Activo: false }),
    con('C '),
    con('B'),
    con('D', { Id_Turno: 'VES' }),
    con('E', { Periodo_Escolar: 'C2' }),
    con('F'),
  ];
  await llegan({
    asignaciones: cargadas,
    materias: [{ Id_Materia: 'M1', Id_Grado: '3' }],
    'filtros/grupos': ['A', 'B', 'C', 'D', 'E', 'F', 'G'].map((Id_Grupo) => ({ Id_Grupo })),
  });
  prepararEditor();
  await vi.waitFor(() => expect(document.querySelectorAll('#contenedor-chips-grupos input')).toHaveLength(7));
  await abrirModalEditarAsignacion('de A');
  const marcados = () =>
    [...document.querySelectorAll<HTMLInputElement>('#contenedor-chips-grupos input')].map(({ checked }) => checked);
  expect(marcados()).toEqual([false, true, true, false, false, true, false]);
  document.querySelectorAll<HTMLInputElement>('#contenedor-chips-grupos input')[5]?.click();
  const enviar = vi.fn((_: string, __: RequestInit) => {});
  vi.stubGlobal('fetch', async (direccion: string, envio: RequestInit) => {
    if (envio.method !== 'GET') enviar(direccion, envio);
    const ahora = { ...una, Id_Asignacion: 'de A', Observaciones: 'De una compañera' };
    return Response.json({ success: true, data: direccion.endsWith('A') ? ahora : [...cargadas, con('G')] });
  });
  document.querySelector<HTMLFormElement>('#modal-asignacion-datos')?.requestSubmit();
  await vi.waitFor(() => expect(enviar).toHaveBeenCalled());
  const [direccion, { body }] = enviar.mock.calls[0] ?? ['', {}];
  expect([direccion, JSON.parse(String(body))]).toEqual([
    '/api/asignaciones/de%20A',
    {
      ...{ id_profesor: 'P1', id_materia: 'M1', id_grupos: ['B', 'C', 'G'], id_grupo: 'B', id_turno: 'MAT' },
      ...{ periodo_escolar: 'C1', horas_semana: 5, activo: true, observaciones: 'De una compañera' },
    },
  ]);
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
  expect(cicloDeHoy()?.id).toBe('C2');
  vi.useRealTimers();
});
