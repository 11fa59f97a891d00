import { render } from 'lit-html';
import { expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { tabla } from '../../runtime/listas/tabla';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import pagina from './asistencia-clases.page';
import { cargarClases } from './clases/clases';
import { imprimir } from './impresion';
import { mientrasCarga, recargarMesa } from './recarga';

const CLASES = { resumen: { totalClasesActivas: 5, porcentajeAsistenciaGlobal: 90 }, clases: [] };

test('figures are as old as the desk says, and none is known before the first answer', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:20:00'), toFake: ['Date'] });
  vi.spyOn(console, 'warn').mockReturnValue();
  abrirPagina('https://tolmera.tesmor.example/admin/asistencia-clases.html');
  document.body.innerHTML = pagina.body.markup;
  const dice = () =>
    ['total-clases-activas', 'porcentaje-asistencia-global', 'last-update'].map((id) => porId(id).textContent);
  const negar = async () => Response.json({ success: false }, { status: 503 });

  vi.stubGlobal('fetch', negar);
  await mientrasCarga([cargarClases()]);
  expect(dice()).toEqual(['—', '—', 'Actualizando...']);
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: CLASES }));
  await recargarMesa();
  const alDia = ['5', '90%', 'Última actualización: 10:20:00 a.m.'];
  expect(dice()).toEqual(alDia);

  vi.setSystemTime('2026-10-13T11:00');
  vi.stubGlobal('fetch', negar);
  await recargarMesa();
  expect(dice()).toEqual(alDia);
});

test('paper has every class of the day, also those that the panel has yet to draw', () => {
  const hoja = document.implementation.createHTMLDocument();
  vi.stubGlobal('open', () => ({ document: hoja, print: () => undefined }));
  const panel = document.body.appendChild(document.createElement('div'));
  const filas = Array.from({ length: 318 }, (_, lugar) => String(lugar));
  render(tabla({ columnas: [{ titulo: 'Materia', celda: String }], filas, clave: String }), panel);
  expect(panel.querySelectorAll('tbody tr').length).toBeLessThan(filas.length);
  imprimir(panel);
  expect(hoja.querySelectorAll('tbody tr')).toHaveLength(filas.length);
});
