import { expect, test } from 'vitest';
import { campoClave } from './campo';
import { prepararClaveVisible } from './visible';

test('the eye shows the typed password and hides it again', () => {
  const pagina = campoClave({ id: 'password', etiqueta: 'Contraseña', ejemplo: 'Tu contraseña' });
  document.body.append(document.createRange().createContextualFragment(pagina.markup));
  prepararClaveVisible();
  const ojo = document.querySelector<HTMLElement>('#toggle-password');
  const seVe = () => [
    document.querySelector<HTMLInputElement>('#password')?.type,
    ojo?.querySelector('use')?.getAttribute('href')?.split('#')[1],
  ];
  expect(seVe()).toEqual(['password', 'visibility']);
  ojo?.click();
  expect(seVe()).toEqual(['text', 'visibility_off']);
  ojo?.click();
  expect(seVe()).toEqual(['password', 'visibility']);
});
