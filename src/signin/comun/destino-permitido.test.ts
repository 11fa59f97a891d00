import { expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { destinoPermitido } from './destino-permitido';

test.each([
  ['/tutor/pagos.html', 'https://tolmera.tesmor.example/tutor/pagos.html'],
  ['https://portal.tesmor.example/x', 'https://portal.tesmor.example/x'],
  ['//otro.example/x', '/siNo'],
  ['https://tesmor.example.otro.example/', '/siNo'],
  ['javascript:alert(1)', '/siNo'],
  ['https://', '/siNo'],
  [undefined, '/siNo'],
])('the server may send people to %s: they go to %s', (direccion, destino) => {
  abrirPagina('https://tolmera.tesmor.example/index.html');
  expect(destinoPermitido(direccion, '/siNo')).toBe(destino);
});
