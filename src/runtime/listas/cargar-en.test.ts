import { beforeEach, expect, test, vi } from 'vitest';
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';
import { cargarEn, recargar } from './cargar-en';

const SIN_RED = { conCopia: 'Esto es lo guardado.', sinCopia: 'No hay nada guardado.' };

beforeEach(() => {
  localStorage.clear();
  document.body.innerHTML = '<div id="lugar"></div>';
  vi.spyOn(console, 'warn').mockReturnValue();
});

test.each([
  ['nobody answers', new SinRespuesta(), 'Esto es lo guardado.', 'No hay nada guardado.'],
  ['the server refuses', new PeticionRechazada('Hoy no.', 403), 'Hoy no.', 'Hoy no.'],
])('where %s the place says so, with the copy and without one', async (_, error, conCopia, sinCopia) => {
  const lugar = document.getElementById('lugar') as HTMLElement;
  const pedir = vi.fn<() => Promise<string>>().mockRejectedValue(error);
  const cargar = () => cargarEn(lugar, pedir, (dato) => dato, 'copia', { sinRed: SIN_RED });
  await cargar();
  expect(lugar.textContent).toContain(sinCopia);

  pedir.mockResolvedValueOnce('Tres faltas');
  await cargar();
  expect(lugar.textContent).toBe('Tres faltas');
  await cargar();
  expect(lugar.textContent).toContain(conCopia);
  expect(lugar.textContent).toContain('Tres faltas');
});

const SIN_SESION = new PeticionRechazada('Tu sesión expiró.', 401);

test.each([
  ['the server', SIN_SESION],
  ['the screen', new Error(SIN_SESION.message, { cause: SIN_SESION })],
])('where the session has ended the place leads to the way in, in the words of %s', async (_, error) => {
  const lugar = document.getElementById('lugar') as HTMLElement;
  document.documentElement.dataset.portal = 'tutor';
  await cargarEn(lugar, () => Promise.reject(error), String);
  expect(lugar.textContent?.replace(/\s+/g, ' ').trim()).toBe('Tu sesión expiró. Iniciar sesión');
  expect(lugar.querySelector('a')?.getAttribute('href')).toBe('/index.html?mode=tutor&reauth=true');
});

test('who asked first goes on when the list is there, although a newer question has taken its place', async () => {
  const lugar = document.getElementById('lugar') as HTMLElement;
  const respuestas: ((datos: string) => void)[] = [];
  const primera = cargarEn(lugar, () => new Promise<string>((llegar) => respuestas.push(llegar)), String);
  void recargar(lugar);
  respuestas[0]?.('Ayer');
  setTimeout(() => respuestas[1]?.('Hoy'));
  await primera;
  expect(lugar.textContent).toBe('Hoy');
});

test('what a weak line has kept back comes at a press, or by itself once the network is there', async () => {
  const lugar = document.getElementById('lugar') as HTMLElement;
  const pedir = vi.fn<() => Promise<string>>().mockResolvedValueOnce('$500').mockRejectedValue(new SinRespuesta());
  await cargarEn(lugar, pedir, String, 'copia');
  await cargarEn(lugar, pedir, String, 'copia');
  pedir.mockResolvedValueOnce('$300');
  lugar.querySelector('button')?.click();
  await vi.waitFor(() => expect(lugar.textContent).toBe('$300'));

  await recargar(lugar);
  pedir.mockResolvedValue('$0');
  dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(lugar.textContent).toBe('$0'));
  dispatchEvent(new Event('online'));
  expect(pedir).toHaveBeenCalledTimes(5);
});

test('a list whose newest question got no answer comes with the network, whenever the older one fails', async () => {
  const lugar = document.getElementById('lugar') as HTMLElement;
  const fallar: ((error: Error) => void)[] = [];
  const pedir = vi.fn(() => new Promise<string>((_, rechazar) => fallar.push(rechazar)));
  const fin = [cargarEn(lugar, pedir, String), recargar(lugar)];
  for (const una of fallar.reverse()) una(new SinRespuesta());
  await Promise.all(fin);
  vi.useFakeTimers();
  dispatchEvent(new Event('online'));
  expect(pedir).toHaveBeenCalledTimes(3);
  fallar.at(-1)?.(new SinRespuesta()); // the network has only just come
  await vi.advanceTimersByTimeAsync(5000);
  vi.useRealTimers();
  expect(pedir).toHaveBeenCalledTimes(4);
});
