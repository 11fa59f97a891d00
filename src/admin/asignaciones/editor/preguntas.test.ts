import { expect, test, vi } from 'vitest';
import { botonDelDialogo } from '../../../runtime/pagina-de-prueba';
import type { Carga } from '../../comun/datos/asignaciones';
import { asignaciones, ciclos, conId, materias } from '../listas';
import { queGuardar } from './preguntas';

/** An assignment as "A MAT P1": the group, its shift and who gives it. The id says the same. */
const dada = (cual: string, cambios: Record<string, unknown> = {}) => {
  const [Id_Grupo, Id_Turno, Id_Profesor] = cual.split(' ');
  const una = { Id_Asignacion: cual, Id_Grupo, Id_Turno, Id_Profesor, Id_Materia: 'M1', Id_Grado: '3' };
  return { ...una, Profesor: 'Eva', Periodo_Escolar: 'C1', Activo: true, ...cambios };
};

async function hay(...dadas: object[]) {
  const listas = {
    asignaciones: dadas,
    materias: [
      { Id_Materia: 'M1', Nombre: 'Matemáticas III', Id_Grado: '3' },
      { Id_Materia: 'M2', Nombre: 'Matemáticas IV', Id_Grado: '4' },
      { Id_Materia: 'M3', Nombre: 'Taller', Id_Grado: '3' },
    ],
    'ciclos-escolares': [
      { Id_Ciclo: 'C1', Fecha_Inicio: '2026-08-31' },
      { Id_Ciclo: 'C0', Fecha_Inicio: '2025-09-01' },
      { Id_Ciclo: 'C2', Fecha_Inicio: '2027-08-30' },
    ],
    'filtros/grupos': [{ Id_Grupo: 'C' }],
  };
  vi.stubGlobal('fetch', async (direccion: string) =>
    Response.json({ success: true, data: new Map(Object.entries(listas)).get(direccion.replace('/api/', '')) ?? [] }),
  );
  await Promise.all([asignaciones.traer(), materias.traer(), ciclos.traer()]);
}

const dialogo = () => document.querySelector('.swal2-popup.swal2-show')?.textContent ?? '';

/** Gives groups a load, perhaps by the pencil of an assignment, and these answers. Lists what is saved in which place. */
async function dar(cambios: Partial<Carga>, respuestas: readonly string[] = [], lapiz = '') {
  const clase = { idMateria: 'M1', idTurno: 'MAT', ciclo: 'C1', grupos: [] };
  const carga = { ...clase, idProfesor: 'P1', horas: 5, activa: true, observaciones: '', ...cambios };
  const cambiada = conId(asignaciones.filas(), lapiz);
  const guardados = queGuardar(carga, cambiada && { ...cambiada }); // the pencil reads its assignment again
  for (const respuesta of respuestas) {
    await vi.waitFor(() => expect(dialogo()).toContain(respuesta));
    botonDelDialogo(respuesta)?.click();
  }
  return (await guardados)?.map((uno) => `${uno.id ?? 'nueva'}: ${uno.carga.grupos} ${uno.carga.idTurno}`);
}

test("a new assignment asks for last year's timetable where another teacher had it, also one who has left since", async () => {
  await hay(
    dada('A MAT P1'),
    dada('A MAT P9', { Activo: false }), // given by mistake
    dada('A MAT P8', { Periodo_Escolar: 'C0' }),
    dada('B MAT P2', { Activo: false }),
    dada('C MAT P3'),
    dada('D MAT P1'),
    dada('D MAT P4', { Periodo_Escolar: 'C2', Activo: false }),
  );
  const nueva = { idProfesor: 'P3', ciclo: 'C2' };
  expect(await dar({ ...nueva, grupos: ['A', 'B', 'C', 'D'] }, ['Sí, con su horario'])).toEqual([
    'A MAT P1: A MAT',
    'B MAT P2: B MAT',
    'nueva: C,D MAT',
  ]);
  expect(await dar({ ...nueva, grupos: ['C', 'D'] })).toEqual(['nueva: C,D MAT']);
  expect(await dar({ idProfesor: 'P3', grupos: ['A'] }, ['La darán los dos'])).toEqual(['nueva: A MAT']);
});

test.each([
  ['is that one', 'C VES', ['nueva: A MAT', 'nueva: C VES']],
  ['is a new one', 'Del turno elegido', ['nueva: A,C MAT']],
  ['was a mistake', 'Cancelar', undefined],
])('a load for a group that only the evening has: it %s', async (_, respuesta, guardados) => {
  await hay(dada('A MAT P1'), dada('A VES P1'), dada('C VES P1'));
  expect(await dar({ idMateria: 'M3', grupos: ['A', 'C'] }, [respuesta])).toEqual(guardados);
});

test.each([
  ['"Nueva asignación"', '', ['A'], ['A VES sigue con']],
  ['the pencil', 'A MAT P1', ['A', 'B'], ['A VES sigue con', 'B VES sigue con']],
])(
  'who gets a colleague’s classes of the morning by %s reads that the evening’s of that letter stay with him',
  async (_, lapiz, grupos, siguen) => {
    await hay(dada('A MAT P1'), dada('B MAT P1'), dada('A VES P1'), dada('B VES P1'), dada('A NOC P3'));
    const guardados = dar({ idProfesor: 'P2', grupos }, [], lapiz);
    await vi.waitFor(() => expect(dialogo()).toContain('¿Pasa a'));
    expect(dialogo().match(/\w+ \w+ sigue con/g)).toEqual(siguen);
    botonDelDialogo('Cancelar')?.click();
    expect(await guardados).toBeUndefined();
  },
);

test.each([
  ['gives the first one up', 'su horario pasa a C MAT', 'B MAT P1: C MAT'],
  ['has both', 'C MAT se agrega, aún sin horario', 'nueva: C MAT'],
])('who gets another group by the pencil %s, as the office answers', async (_, respuesta, guardado) => {
  await hay(dada('B MAT P1'), dada('C MAT P2', { Id_Materia: 'M3' }));
  expect(await dar({ grupos: ['C'] }, [respuesta], 'B MAT P1')).toEqual([guardado]);
});

const EN_CUARTO = { idMateria: 'M2', grupos: ['A', 'B', 'C'] };

test.each([
  ['the pencil', 'A MAT P1'],
  ['"Nueva asignación"', ''],
])(
  '%s gives classes that have gone up their next subject with its hours, and asks about a colleague’s alone',
  async (_, lapiz) => {
    const subio = { Activo: false };
    await hay(
      dada('A MAT P1', subio),
      dada('B MAT P2', subio),
      dada('C VES P1', subio),
      dada('C VES P1', { ...subio, Id_Materia: 'M3' }),
    );
    expect(await dar(EN_CUARTO, ['C VES', 'Sí, con su horario'], lapiz)).toEqual([
      'A MAT P1: A MAT',
      'B MAT P2: B MAT',
      'C VES P1: C VES',
    ]);
  },
);

test.each([
  ['the pencil asks', 'A MAT P1', ['No, da las dos']],
  ['"Nueva asignación" only adds', '', []],
])('no class in session loses its subject unasked to the grade above: %s', async (_, lapiz, respuestas) => {
  await hay(dada('A MAT P1'), dada('B MAT P1'));
  expect(await dar({ ...EN_CUARTO, grupos: ['A', 'B'] }, respuestas, lapiz)).toEqual(['nueva: A,B MAT']);
});

test.each([
  ['Primer Semestre', true],
  ['1SEM', true],
  ['Tercer Cuatrimestre', true],
  ['Primero', false],
])(
  'who gives a class of "%s" the next grade’s subject is told to wait until it goes up: %s',
  async (NomGrado, espera) => {
    await hay(dada('A MAT P1', { NomGrado }));
    const guardados = dar({ ...EN_CUARTO, grupos: ['A'] }, [], 'A MAT P1');
    await vi.waitFor(() => expect(dialogo()).toContain('deja de dar'));
    expect(dialogo().includes('esperas a que suban de grado')).toBe(espera);
    botonDelDialogo('Cancelar')?.click();
    expect(await guardados).toBeUndefined();
  },
);

const CON_SU_SEMANA = ['A MAT P1: A MAT', 'B MAT P1: B MAT'];
const EN_CUARTO_YA = dada('C MAT P1', { Id_Materia: 'M2', Id_Grado: '4' });

test.each([
  ['the pencil of one takes the other along', 'A MAT P1', [], CON_SU_SEMANA],
  ['"Nueva asignación" does, too, where the last one was a semester', '', [], CON_SU_SEMANA],
  ['"Nueva asignación" leaves the hours of a year to its new groups', '', [EN_CUARTO_YA], ['nueva: A,B MAT']],
])('groups go up into the next cycle, each with its week: %s', async (_, lapiz, demas, guardados) => {
  await hay(dada('A MAT P1'), dada('B MAT P1'), ...demas);
  expect(await dar({ ...EN_CUARTO, ciclo: 'C2', grupos: ['A', 'B'] }, [], lapiz)).toEqual(guardados);
});
