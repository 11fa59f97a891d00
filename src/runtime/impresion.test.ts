import { expect, test, vi } from 'vitest';
import { imprimir } from './impresion';
import { abrirPagina } from './pagina-de-prueba';

test('a printed page is headed, and saved, by what it shows; the page keeps its own title', () => {
  abrirPagina('https://tolmera.tesmor.example/profesor/reporte.html');
  document.title = 'Tesmor - Reporte de clase';
  let titulo = '';
  vi.stubGlobal('print', () => {
    titulo = document.title;
  });
  imprimir('Reporte de clase', 'Taller "Ñ"', '', '3 A');
  expect(titulo).toBe('Reporte de clase - Taller "Ñ" - 3 A');
  expect(document.documentElement.style.getPropertyValue('--membrete')).toContain(
    String.raw`· Reporte de clase - Taller \"Ñ\" - 3 A`,
  );
  dispatchEvent(new Event('afterprint'));
  expect(document.title).toBe('Tesmor - Reporte de clase');
});
