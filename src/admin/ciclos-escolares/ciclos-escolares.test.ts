import { beforeEach, expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { pedirCiclos } from '../comun/datos/ciclos';
import { prepararDialogo, proponerNombre } from './dialogo';
import { prepararCiclos } from './lista';
import { pantalla } from './marcado';
import { prepararPeriodos } from './periodos';

/** Waits for long: machines are slow while others build on them. */
const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);
const texto = (id: string) => porId(id).textContent?.replace(/\s+/g, ' ').trim();

const CICLO = { Id_Ciclo: 'C1  ', Nombre_Ciclo: '2026 <b>', Fecha_Inicio: '2026-08-17', Fecha_Fin: '2027-07-09' };

let respuestas: Record<string, unknown>;

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/ciclos-escolares.html');
  document.body.innerHTML = pantalla.markup;
  vi.spyOn(console, 'warn').mockReturnValue();
  respuestas = { '/api/ciclos-escolares': [CICLO], '/api/ciclos-escolares/C1/periodos': [{}, {}] };
  vi.stubGlobal('fetch', async (direccion: string) => {
    const data = respuestas[direccion];
    return Response.json({ success: data !== undefined, data }, { status: data ? 200 : 500 });
  });
});

test('the chosen cycle is always the newest one of the list, and goes with it', async () => {
  const periodos = prepararPeriodos(vi.fn());
  const ciclos = prepararCiclos({ alCrear: vi.fn(), alElegir: periodos.mostrarDe });
  await esperar(() => expect(texto('ciclos')).toContain('2026 <b>'));
  ciclos.elegir('C1');
  await esperar(() => expect(texto('periodos')).toContain('Pasado'));
  respuestas['/api/ciclos-escolares'] = [{ ...CICLO, Fecha_Fin: '2027-07-16', Nivel_Educativo: 'SECUNDARIA' }];
  await ciclos.recargar();
  expect(ciclos.elegido()).toMatchObject({ fin: '2027-07-16', nivel: 'SECUNDARIA' });
  expect(texto('ciclo-fechas')).toContain('16 de julio de 2027');
  respuestas['/api/ciclos-escolares'] = [];
  await ciclos.recargar();
  expect(porId('ciclo').classList).toContain('hidden');
  expect(porId('sin-ciclo').classList).not.toContain('hidden');
  expect(texto('cifras')).toContain('Ninguno');
});

test('the year that goes on is the active one, though nobody has switched off the last', async () => {
  const viejo = {
    ...CICLO,
    Id_Ciclo: 'C0',
    Nombre_Ciclo: 'Anterior',
    Fecha_Inicio: '2019-08-19',
    Fecha_Fin: '2020-07-10',
  };
  const nuevo = { ...CICLO, Nombre_Ciclo: 'En curso', Fecha_Inicio: '2020-08-17', Fecha_Fin: '2999-07-09' };
  respuestas['/api/ciclos-escolares'] = [viejo, nuevo].map((uno) => ({ ...uno, Es_Activo: true }));
  prepararCiclos({ alCrear: vi.fn(), alElegir: vi.fn() });
  await esperar(() => expect(texto('cifras')).toContain('En curso'));
  expect(texto('avance')).toContain('Ciclo escolar: En curso');
});

test.each([
  ['a first one', '2026-08-10', [], '2026-2027'],
  ['the next one', '2026-10-13', [{ nombre: 'Ciclo 2026-2027', fin: '2027-07-09' }], '2027-2028'],
  ['a second semester', '2027-01-11', [{ nombre: 'Ciclo 2026-2027', fin: '2027-01-29' }], ''],
])('of school years %s is named as far as anybody can know', (_, hoy, ciclos, nombre) => {
  vi.useFakeTimers({ now: new Date(`${hoy}T10:00:00`), toFake: ['Date'] });
  expect(proponerNombre(ciclos)).toBe(nombre);
});

test('types of period that did not come are asked for again when the form opens', async () => {
  const tipos = '/api/gestion-academica/tipos-periodo';
  const periodos = prepararPeriodos(vi.fn());
  const ciclos = prepararCiclos({ alCrear: vi.fn(), alElegir: periodos.mostrarDe });
  await esperar(() => expect(texto('ciclos')).toContain('2026'));
  ciclos.elegir('C1');
  await esperar(() => expect(texto('periodos')).toContain('Pasado'));
  const opciones = () => [...porId('periodo-tipo', HTMLSelectElement).options].map(({ value, text }) => [value, text]);
  periodos.agregar();
  await esperar(() => expect(opciones()).toEqual([['', 'Error al cargar los datos']]));
  respuestas[tipos] = [{ Id_Tipo_Periodo: 7, Nombre: 'Parcial', Estado: 'INACTIVO' }];
  periodos.agregar();
  await esperar(() => expect(opciones()).toEqual([['7', 'Parcial (N/A)']]));
  expect(porId('periodo-numero', HTMLInputElement).value).toBe('3');
});

test('what a colleague has emptied meanwhile stays empty', async () => {
  const descripcion = () => porId('ciclo-descripcion', HTMLTextAreaElement).value;
  respuestas['/api/ciclos-escolares'] = [{ ...CICLO, Descripcion: 'Provisional' }];
  const [leido] = await pedirCiclos();
  if (leido) await prepararDialogo(() => [], vi.fn()).editar(leido);
  expect([descripcion(), porId('ciclo-nivel', HTMLSelectElement).value]).toEqual(['Provisional', 'AMBOS']);
  respuestas['/api/ciclos-escolares'] = [{ ...CICLO, Descripcion: null }];
  porId('ficha-ciclo-datos', HTMLFormElement).requestSubmit();
  await esperar(() => expect(descripcion()).toBe(''));
});

test('a year that has been given gets the days of the next one only after a question', async () => {
  const dado = { ...CICLO, Fecha_Inicio: '2019-08-19', Fecha_Fin: '2020-07-10' };
  respuestas['/api/ciclos-escolares'] = [dado];
  const [leido] = await pedirCiclos();
  const alGuardar = vi.fn();
  const { editar } = prepararDialogo(() => [], alGuardar);
  respuestas['/api/ciclos-escolares/C1'] = {};
  const guardarCon = async (inicio: string, fin: string) => {
    if (leido) await editar(leido);
    porId('ciclo-inicio', HTMLInputElement).value = inicio;
    porId('ciclo-fin', HTMLInputElement).value = fin;
    porId('ficha-ciclo-datos', HTMLFormElement).requestSubmit();
  };
  await guardarCon('2019-08-26', '2020-07-17');
  await esperar(() => expect(alGuardar).toHaveBeenCalledOnce());
  await guardarCon('2020-08-31', '2021-07-09');
  await esperar(() => expect(document.querySelector('.swal2-popup')?.textContent).toContain('usa "Nuevo ciclo"'));
  expect(alGuardar).toHaveBeenCalledOnce();
  document.querySelector<HTMLButtonElement>('.swal2-confirm')?.click();
  await esperar(() => expect(alGuardar).toHaveBeenCalledTimes(2));
});
