import { afterEach, expect, test, vi } from 'vitest';
import { conModulo } from './con-modulo';
import { notificaciones } from './pagina-de-prueba';

afterEach(() => {
  document.body.replaceChildren();
});

test('while a part of the page is slow to come the person reads so, and a second press opens nothing twice', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('navigator', Object.create(navigator, { userActivation: { value: { isActive: true } } }));
  let llegar = (_: string) => {};
  const llegada = new Promise<string>((listo) => {
    llegar = listo;
  });
  const abiertos: string[] = [];
  const abrir = conModulo(
    () => llegada,
    (modulo, quien: string) => abiertos.push(`${modulo} ${quien}`),
  );
  void abrir('Ana');
  await vi.advanceTimersByTimeAsync(500);
  expect(notificaciones()).toEqual([]);
  void abrir('Ana');
  await vi.advanceTimersByTimeAsync(500);
  expect(notificaciones()).toEqual(['Abriendo...']);
  llegar('expediente');
  await vi.advanceTimersByTimeAsync(0);
  expect(abiertos).toEqual(['expediente Ana']);
  expect(notificaciones()).toEqual([]);
  await abrir('Ana');
  expect(abiertos).toHaveLength(2);
});

test('a button that is pressed twice while its script is on its way opens once, and its neighbour too', async () => {
  const abiertos: unknown[] = [];
  const abrir = conModulo(
    () => new Promise<string>((llegar) => setTimeout(llegar, 0, 'expediente')),
    (_, { target }: Event) => abiertos.push(target),
  );
  const botones = [document.createElement('button'), document.createElement('button')] as const;
  for (const boton of botones) boton.addEventListener('click', abrir);
  for (const boton of [botones[0], botones[0], botones[1]]) boton.click();
  await vi.waitFor(() => expect(abiertos).toEqual([...botones]));
});
