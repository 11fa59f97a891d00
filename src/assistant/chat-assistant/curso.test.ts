import { beforeEach, expect, test, vi } from 'vitest';
import { dibujarCurso } from './curso';

const lugar = document.createElement('div');
const opcion = (letra: string) =>
  [...lugar.querySelectorAll('button')].find(({ textContent }) =>
    textContent?.trim().startsWith(`${letra})`),
  ) as HTMLButtonElement;
const textos = () => lugar.textContent ?? '';
const dibujar = (probar = vi.fn()) => dibujarCurso(lugar, 'tutor', probar);

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  dibujar();
});

test('a wrong answer can be tried again a moment later; the right one earns the badge for good', () => {
  opcion('A').click();
  expect(opcion('A').textContent).toContain('❌ (Intenta de nuevo)');
  opcion('B').click();
  expect(textos()).not.toContain('¡Correcto!');
  vi.advanceTimersByTime(1200);
  expect(textos()).not.toContain('❌');
  opcion('B').click();
  expect(opcion('B').textContent).toContain('✅ (¡Correcto!)');
  vi.runAllTimers();
  opcion('C').click();
  expect(textos()).not.toContain('❌');
  dibujar();
  expect(textos()).not.toContain('✅ (¡Correcto!)');
  expect(textos()).toContain('¡Operador Certificado');
});

test('a mission asks the assistant its question', () => {
  const probar = vi.fn();
  dibujar(probar);
  lugar.querySelector('button')?.click();
  expect(probar).toHaveBeenCalledWith('¿Qué datos tienes sobre mi sesión y rol en esta pantalla?');
});
