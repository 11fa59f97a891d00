import { expect, test, vi } from 'vitest';
import { esperarAlDescanso, esperarAQuienEscribe, nadieEmpieza } from './quien-trabaja';

test.each([
  ['looks at the page', () => {}, true],
  ['is writing', () => document.querySelector('input')?.focus(), false],
  ['has pressed something', () => document.querySelector('p')?.dispatchEvent(new Event('pointerdown')), false],
  ['reads on with the wheel', () => document.querySelector('p')?.dispatchEvent(new Event('wheel')), false],
  ['has opened the bell', () => document.querySelector('button')?.setAttribute('aria-expanded', 'true'), false],
])('who %s meanwhile is left alone or shown round', async (_, hacer, seOfrece) => {
  document.body.innerHTML = '<p>Hoy</p><input><button id="notifications-btn">Avisos</button>';
  expect(await nadieEmpieza(Promise.resolve().then(hacer))).toBe(seOfrece);
});

test('what opens by itself waits for whoever writes, but not for a field in which nobody does any more', async () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<input>';
  const campo = document.querySelector('input');
  const hechos: string[] = [];
  const esperar = (que: string) => void esperarAQuienEscribe().then(() => hechos.push(que));
  campo?.focus();
  esperar('the field has rested');
  await vi.advanceTimersByTimeAsync(4000);
  campo?.dispatchEvent(new KeyboardEvent('keydown', { key: '8', bubbles: true }));
  await vi.advanceTimersByTimeAsync(4000);
  expect(hechos).toEqual([]);
  await vi.advanceTimersByTimeAsync(2000);
  esperar('the field was left');
  campo?.blur();
  await vi.advanceTimersByTimeAsync(500);
  expect(hechos).toEqual(['the field has rested', 'the field was left']);
});

test('a page is at rest five seconds after its people have closed what was open, or come back to it', async () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<button id="notifications-btn" aria-expanded="true">Avisos</button>';
  const descansa = vi.fn();
  void esperarAlDescanso().then(descansa);
  await vi.advanceTimersByTimeAsync(8000);
  document.querySelector('button')?.setAttribute('aria-expanded', 'false');
  document.body.dispatchEvent(new Event('pointerdown'));
  await vi.advanceTimersByTimeAsync(4000);
  document.dispatchEvent(new Event('visibilitychange', { bubbles: true }));
  await vi.advanceTimersByTimeAsync(4000);
  expect(descansa).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1500);
  expect(descansa).toHaveBeenCalledOnce();
});
