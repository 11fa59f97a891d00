import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { cambiar, conversacion, decir, empezarDeNuevo, retomar } from './charla';
import { confirmChatAction } from './confirmar';
import { delAsistente, loDicho } from './conversacion';
import { guardar, recordar } from './memoria';
import { consultarAsistente } from './preguntar';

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

test('whoever leaves before they know whether it was done reads so on the next page', async () => {
  vi.stubGlobal('fetch', () => new Promise(() => {}));
  cambiar([delAsistente('¿Muevo a 28 alumnos?', { accion: 'a1' })]);
  void confirmChatAction('a1', true);
  expect(recordar()?.mensajes).toHaveLength(1);
  dispatchEvent(new Event('pagehide'));
  expect(recordar()?.mensajes.at(-1)?.texto).toContain('Saliste de la página antes de saber si se hizo.');
});

test.each([
  [true, /red .* Revísalo antes de pedirlo otra vez\.$/],
  [false, /red al procesar la confirmación\.$/],
])('where no answer comes, who agreed (%s) reads whether to look before asking again', async (seHace, dicho) => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  cambiar([delAsistente('¿Muevo a 28 alumnos?', { accion: 'a1' })]);
  await confirmChatAction('a1', seHace);
  expect(loDicho(conversacion()).at(-1)?.texto).toMatch(dicho);
});

test('a second tap neither asks twice nor loses what a new conversation has cleared', () => {
  const preguntas = vi.fn(() => new Promise(() => {}));
  vi.stubGlobal('fetch', preguntas);
  cambiar([]);
  void consultarAsistente('¿Cómo busco un alumno?');
  void consultarAsistente('¿Cómo busco un alumno?');
  expect(preguntas).toHaveBeenCalledOnce();

  empezarDeNuevo();
  empezarDeNuevo();
  document.querySelector<HTMLButtonElement>('.tesmor-toast button')?.click();
  expect(loDicho(conversacion()).map(({ texto }) => texto)).toEqual(['¿Cómo busco un alumno?']);
});
