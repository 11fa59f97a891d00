import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { colaDeCartas, enviarCarta, escribirCarta } from '../comun/datos/mensajes';

test('a letter is on the device while earlier ones are on their way', async () => {
  abrirPagina('https://tesmor.example/tutor/mensajes.html', { tesmor_cached_tutor: '{"Id":5}' });
  vi.stubGlobal('fetch', () => new Promise(() => {}));
  const profesor = { id: '3', nombre: 'Luz', correo: '', foto: '', telefono: '' };
  colaDeCartas.agregar(escribirCarta(profesor, '57', 'La primera'));
  void enviarCarta(escribirCarta(profesor, '57', 'La segunda'));
  expect(colaDeCartas.propias().map(({ mensaje }) => mensaje)).toEqual(['La primera', 'La segunda']);
});
