import { beforeAll, expect, test, vi } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { conectarControles } from '../controles';
import { state } from '../estado';
import { traerHerramientas } from '../herramientas/traer';
import { acomodarAlumnos } from './lista';

const NOMBRES = ['PEÑA ÁLVAREZ JOSÉ', 'NÚÑEZ PÉREZ ANA', 'PENA RUIZ SARA'];

beforeAll(async () => {
  abrirClaseDePrueba(
    NOMBRES.map((nombre_completo, i) => alumno(i + 1, { nombre_completo, numero_lista: 30 - i, matricula: `M${i}7` })),
  );
  conectarControles();
  await traerHerramientas();
  acomodarAlumnos();
  await vi.waitFor(() => expect(aLaVista('lista-alumnos')).toHaveLength(NOMBRES.length));
});

function buscar(texto: string) {
  const caja = porId('buscar-alumno', HTMLInputElement);
  caja.value = texto;
  caja.dispatchEvent(new Event('input'));
}
const aLaVista = (vista: string) =>
  [...porId(vista).querySelectorAll<HTMLElement>('[data-search]')]
    .filter(({ hidden }) => !hidden)
    .map(({ dataset }) => Number(dataset.id));

test.each([
  ['jose pena', [1]],
  ['PENA', [1, 3]],
  ['#2', [2, 3]],
  ['m17', [2]],
  ['  ', [1, 2, 3]],
])('"%s" finds students %j', (texto, ids) => {
  buscar(texto);
  expect(aLaVista('lista-alumnos')).toEqual(ids);
});

test('the search holds when students are drawn again and on the map, and says when it finds nobody', async () => {
  buscar('pena');
  porId('btn-vista-mapa').click();
  await null;
  expect(aLaVista('mapa-aula-grid')).toEqual([3, 1]);
  buscar(' <b>x ');
  acomodarAlumnos();
  await null;
  expect(porId('sin-resultados-busqueda-mapa').textContent).toContain('Ningún alumno coincide con "<b>x"');
  expect(porId('sin-resultados-busqueda-lista').hidden).toBe(false);
  porId('btn-limpiar-busqueda').click();
  expect(porId('sin-resultados-busqueda-mapa').hidden).toBe(true);
});

test('desks stand by list number, and keep their place when marked', async () => {
  porId('btn-vista-mapa').click();
  porId('mapa-aula-grid').querySelector<HTMLElement>('[aria-label="Justificado"]')?.click();
  await null;
  expect(state.asistenciaModificada).toEqual({ 3: 'JUSTIFICADO' });
  expect(aLaVista('mapa-aula-grid')).toEqual([3, 2, 1]);
  expect(porId('mapa-aula-grid').querySelector('.estado-justificado .active')?.textContent).toBe('J');
});
