import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { colaDeCartas, enviarCarta, escribirCarta, pedirContactos } from '../comun/datos/mensajes';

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

test('a correction that is written while its letter fails arrives behind it, and both at once', async () => {
  abrirPagina('https://tesmor.example/tutor/mensajes.html', { tesmor_cached_tutor: '{"Id":5}' });
  vi.spyOn(console, 'warn').mockReturnValue();
  const mensajes: string[] = [];
  const contestar = vi.fn(async (_: string, { method, body }: RequestInit) => {
    if (method === 'POST') mensajes.push(JSON.parse(String(body)).mensaje);
    return Response.json({ success: true, mensajes: [] });
  });
  vi.stubGlobal('fetch', contestar.mockRejectedValueOnce(new TypeError('Failed to fetch')));
  vi.resetModules();
  const cartas = await import('../comun/datos/mensajes');
  const escribir = (texto: string) => cartas.enviarCarta(cartas.escribirCarta(profesor, '57', texto));
  expect(await Promise.all([escribir('Hoy no va'), escribir('Perdón, sí va')])).toEqual(['sin respuesta', 'enviado']);
  expect(mensajes).toEqual(['Hoy no va', 'Perdón, sí va']);
});

test('a letter that waits until the next day says when it was written, and goes once', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T07:10:00'), toFake: ['Date'] });
  abrirPagina('https://tesmor.example/tutor/mensajes.html', { tesmor_cached_tutor: '{"Id":5}' });
  vi.spyOn(console, 'warn').mockReturnValue();
  const mensajes: { Remitente: string; Mensaje: string }[] = [];
  let hayLinea = false;
  vi.stubGlobal('fetch', async (_: string, { method, body }: RequestInit) => {
    if (method === 'POST' && hayLinea) mensajes.push({ Remitente: 'Tutor', Mensaje: JSON.parse(String(body)).mensaje });
    if (method === 'POST') throw new TypeError('Failed to fetch');
    return Response.json({ success: true, mensajes });
  });
  vi.resetModules();
  const { colaDeCartas: cola, ...cartas } = await import('../comun/datos/mensajes');
  await cartas.enviarCarta(cartas.escribirCarta(profesor, '57', 'Hoy no va.'));
  hayLinea = true;
  for (const momento of ['2026-10-14T07:10:00', '2026-10-14T07:11:00']) {
    vi.setSystemTime(new Date(momento));
    await cola.enviar();
  }
  expect(mensajes.map(({ Mensaje }) => Mensaje)).toEqual(['(Escrito el 13 oct, 07:10 a.m.) Hoy no va.']);
  expect(cola.propias()).toEqual([]);
});

const hilo = (Id_Profesor: string, Id_Alumnado?: number) => ({ Id_Profesor, Id_Alumnado, UltimoMensaje: Id_Profesor });

test.each([
  [
    'that names each child',
    [hilo('luz', 58), hilo('luz', 57), hilo('ana', 57), hilo('leo', 58)],
    ['luz luz', 'ana ana'],
  ],
  ['that names no child', [hilo('luz'), hilo('leo')], ['luz luz']],
])("a child's teachers and earlier ones stand without a brother's, with a server %s", async (_, hilos, esperados) => {
  abrirPagina('https://tesmor.example/tutor/mensajes.html');
  vi.stubGlobal('fetch', async (direccion: string) =>
    Response.json(direccion.includes('hilos') ? { hilos } : { data: [{ Id_Profesor: 'luz' }] }),
  );
  expect((await pedirContactos('57')).map(({ id, ultimo }) => `${id} ${ultimo}`)).toEqual(esperados);
});
