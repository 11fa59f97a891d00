import { expect, test, vi } from 'vitest';
import { pedirExpedientes } from '../../comun/datos/alumnos';
import { pantalla } from '../marcado';
import { darDeBajaBloque } from './baja';
import { promover } from './promover';

const alumno = (Nro_de_Control: string, Nuevo_Ingreso: boolean, Turno = 'Matutino') => ({
  ...{ Id_Alumnado: Nro_de_Control, Nro_de_Control, Nombre_Completo: `Alumno ${Nro_de_Control}` },
  ...{ Estado_Alu: 'Activo', Nuevo_Ingreso, Id_Grado: '1', Id_Grupo: 'A', Id_Turno: Turno, Turno },
});

/** Opens the page, with these choices made in a form. */
function elegir(formulario: string, elegidos: Record<string, string>) {
  document.body.innerHTML = pantalla.markup;
  for (const [nombre, valor] of Object.entries(elegidos))
    document
      .querySelector(`#${formulario} [name="${nombre}"]`)
      ?.insertAdjacentHTML('beforeend', `<option selected>${valor}</option>`);
}

const dialogo = () => document.querySelector('.swal2-popup.swal2-show')?.textContent ?? '';

/** Answers for class 1 A, whose students are new or not, and for any other, where `otros` are. Gives what is sent. */
function atender(nuevos: boolean[], otros: ReturnType<typeof alumno>[] = [], ciclos: object[] = []) {
  const enviados: Record<string, unknown>[] = [];
  vi.stubGlobal('fetch', async (direccion: string, { body }: RequestInit = {}) => {
    if (body) enviados.push(JSON.parse(String(body)));
    const enLaClase = direccion.includes('grado=1&grupo=A');
    const alumnos = enLaClase ? nuevos.map((nuevo, lugar) => alumno(String(lugar + 1), nuevo)) : otros;
    return Response.json({ success: true, data: direccion.includes('ciclos') ? ciclos : alumnos });
  });
  return enviados;
}

test.each([
  ['removed', darDeBajaBloque, 'lote-eliminar', { grado: '1' }, '3 alumnos de '],
  ['promoted', promover, 'lote-promover', { gradoOrigen: '1', gradoDestino: '2', grupoDestino: 'A' }, 'Grado 1: 3'],
])(
  'all who are %s are counted, also behind two thousand who have left',
  async (_, hacer, formulario, elegidos, dicho) => {
    const padron = Array.from({ length: 2003 }, (_, lugar) => ({
      ...alumno(String(lugar + 1), false),
      Estado_Alu: lugar < 2000 ? 'Eliminado' : 'Activo',
    }));
    vi.stubGlobal('fetch', async (direccion: string) => {
      const { searchParams } = new URL(direccion, location.href);
      const data =
        searchParams.get('grado') === '1' ? padron.slice(0, Number(searchParams.get('limit')) || undefined) : [];
      return Response.json({ success: true, data });
    });
    elegir(formulario, elegidos);
    void hacer([]);
    await vi.waitFor(() => expect(dialogo()).toContain(dicho));
  },
);

const aceptar = () => document.querySelector<HTMLButtonElement>('.swal2-confirm')?.click();

test.each([
  ['goes up without the new students of August', '2', [true, false], '1 alumno de nuevo ingreso se queda.', [['2']]],
  ['gets another letter with all of them', '1', [true, false], 'Grupo A: 2', [undefined]],
  ['of new students alone goes up only by name', '2', [true, true], 'Todos son de nuevo ingreso.', []],
])('a class %s', async (_, gradoDestino, nuevos, dicho, pedidos) => {
  const enviados = atender(nuevos);
  elegir('lote-promover', { gradoOrigen: '1', grupoOrigen: 'A', gradoDestino, grupoDestino: 'B' });
  void promover([]);
  await vi.waitFor(() => expect(dialogo()).toContain(dicho));
  aceptar();
  await vi.waitFor(() => expect(enviados.map((uno) => uno.idsSeleccionados)).toEqual(pedidos));
});

test.each([
  [
    'A',
    'is there still',
    [alumno('90', false), alumno('91', false)],
    'Sí, juntarlos con 2 alumnos',
    ['quedarán juntos'],
  ],
  ['A', 'has left', [], 'Sí, promover grupo', []],
  ['A', 'has left, and its evening hasn’t', [alumno('90', false, 'Vespertino')], 'Sí, promover grupo', []],
  ['B', 'is of the evening', [alumno('90', false, 'Vespertino')], 'Sí, promover grupo', ['elige su turno']],
])('who promotes a class to group %s reads whether that %s', async (grupoDestino, _, otros, boton, dichos) => {
  atender(Array(6).fill(false), otros);
  elegir('lote-promover', { gradoOrigen: '1', grupoOrigen: 'A', gradoDestino: '2', grupoDestino });
  void promover([]);
  await vi.waitFor(() => expect(document.querySelector('.swal2-confirm')?.textContent).toBe(boton));
  const advertencias = [...document.querySelectorAll('.swal2-show .tesmor-notice')];
  expect(advertencias.map(({ textContent }) => textContent)).toEqual(dichos.map((uno) => expect.stringContaining(uno)));
});

test.each([
  ['into the morning', { turnoDestino: 'Matutino' }, true],
  ['each in its own', {}, false],
])('who promotes both shifts of a letter %s reads whether they become one class', async (_, turno, seUnen) => {
  atender(
    [],
    [...'123456'].map((control) => alumno(control, false, Number(control) > 3 ? 'Vespertino' : undefined)),
  );
  elegir('lote-promover', { gradoOrigen: '1', gradoDestino: '2', grupoDestino: 'A', ...turno });
  void promover([]);
  await vi.waitFor(() => expect(dialogo()).toContain('¿Confirmas la promoción'));
  expect(dialogo().includes('De 1 A Matutino y 1 A Vespertino queda un solo grupo.')).toBe(seUnen);
});

test.each([
  ['goes on for weeks', '2027-01-29', true],
  ['goes on for months', '2027-07-09', false],
  ['is over', '2026-12-18', false],
])('who promotes a class while its semester %s is warned of lessons by the days alone', async (_, Fecha_Fin, avisa) => {
  vi.useFakeTimers({ now: new Date('2027-01-04T10:00:00'), toFake: ['Date'] });
  atender(Array(6).fill(false), [], [{ Fecha_Inicio: '2026-08-31', Fecha_Fin, Es_Activo: false }]);
  elegir('lote-promover', { gradoOrigen: '1', grupoOrigen: 'A', gradoDestino: '2', grupoDestino: 'A' });
  void promover([]);
  await vi.waitFor(() => expect(dialogo()).toContain('¿Confirmas la promoción'));
  expect(dialogo().includes('Hay clases hasta el ')).toBe(avisa);
});

test.each([
  ['leaves without the new students of August', [true, false], '1 alumno de nuevo ingreso se queda.', ['2']],
  ['of new students alone, imported by mistake, is removed', [true, true], '2 alumnos de', undefined],
])('a class %s', async (_, nuevos, dicho, pedidos) => {
  const enviados = atender(nuevos);
  elegir('lote-eliminar', { grado: '1', grupo: 'A' });
  void darDeBajaBloque([]);
  await vi.waitFor(() => expect(dialogo()).toContain(dicho));
  aceptar();
  await vi.waitFor(() => expect(enviados.map((uno) => uno.idsSeleccionados)).toEqual([pedidos]));
});

test('a ticked student whom a colleague has removed since is not brought back', async () => {
  const enviados = atender([false, false]);
  const marcados = await pedirExpedientes({ grado: '1', grupo: 'A' });
  const contestar = fetch;
  vi.stubGlobal('fetch', async (...pedido: Parameters<typeof fetch>) => {
    const respuesta = await (await contestar(...pedido)).json();
    for (const uno of respuesta.data) if (uno.Nro_de_Control === '2') uno.Estado_Alu = 'Eliminado';
    return Response.json(respuesta);
  });
  elegir('lote-promover', { gradoDestino: '2', grupoDestino: 'A' });
  void promover(marcados);
  await vi.waitFor(() => expect(dialogo()).toContain('sin promover: Alumno 2.'));
  aceptar();
  await vi.waitFor(() => expect(enviados.map((uno) => uno.idsSeleccionados)).toEqual([['1']]));
});
