import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { colaDeCartas, enviarCarta, escribirCarta } from '../comun/datos/mensajes';

const profesor = { id: '3', nombre: 'Luz', correo: '', foto: '', telefono: '' };

test('a letter is on the device while earlier ones are on their way', async () => {
  abrirPagina('https://tesmor.example/tutor/mensajes.html', { tesmor_cached_tutor: '{"Id":5}' });
  vi.stubGlobal('fetch', () => new Promise(() => {}));
  colaDeCartas.agregar(escribirCarta(profesor, '57', 'La primera'));
  void enviarCarta(escribirCarta(profesor, '57', 'La segunda'));
  expect(colaDeCartas.propias().map(({ mensaje }) => mensaje)).toEqual(['La primera', 'La segunda']);
});

test('a letter whose answer got lost goes once, though its guardian writes it again on the next page', async () => {
  abrirPagina('https://tesmor.example/tutor/mensajes.html', { tesmor_cached_tutor: '{"Id":5}' });
  vi.spyOn(console, 'warn').mockReturnValue();
  const mensajes: object[] = [];
  let hayLinea = true;
  vi.stubGlobal('fetch', async (_: string, { method, body }: RequestInit) => {
    if (hayLinea && method === 'POST') {
      mensajes.push({ Remitente: 'Tutor', Mensaje: JSON.parse(String(body)).mensaje });
      hayLinea = false;
    }
    if (!hayLinea) throw new TypeError('Failed to fetch');
    return Response.json({ success: true, mensajes });
  });
  const escribirla = async () => {
    vi.resetModules();
    return (await import('../comun/datos/mensajes')).enviarEnSeguida(escribirCarta(profesor, '57', 'Gracias'));
  };
  await expect(escribirla()).rejects.toThrow();
  hayLinea = true;
  await escribirla();
  expect(mensajes).toHaveLength(1);
});
