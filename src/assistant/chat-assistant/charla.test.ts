import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { conversacion, decir, retomar } from './charla';
import { loDicho } from './conversacion';
import { guardar } from './memoria';

test('what is asked before the earlier conversation has come stands below it', async () => {
  abrirPagina('https://secundaria7.tesmor.example/tutor/dashboard.html');
  let contestar = (_: Response) => {};
  const contestacion = new Promise<Response>((listo) => {
    contestar = listo;
  });
  vi.stubGlobal('fetch', () => contestacion);
  guardar({ abierto: true, mensajes: [] });
  const retomada = retomar(() => {});
  decir({ de: 'user', texto: '¿Y hoy?' });
  contestar(Response.json({ success: true, history: [{ Mensaje: '¿Llegó ayer?', Respuesta: 'Sí, a las 7:02.' }] }));
  await retomada;
  expect(loDicho(conversacion()).map(({ texto }) => texto)).toEqual(['¿Llegó ayer?', 'Sí, a las 7:02.', '¿Y hoy?']);
});
