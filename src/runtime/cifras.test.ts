import { render } from 'lit-html';
import { expect, test } from 'vitest';
import { type Cifra, tiraDeCifras } from './cifras';
import { insignias } from './insignia';

test.each<[Partial<Cifra>, string, string]>([
  [{ valor: 1186, antes: [1128, 'ayer'] }, '58 más que ayer', 'is-better'],
  [{ valor: 62, antes: [41, 'ayer'], mejorMenos: true }, '21 más que ayer', 'is-worse'],
  [{ valor: 41, antes: [62, 'ayer'], mejorMenos: true }, '21 menos que ayer', 'is-better'],
  [{ valor: 88.4, unidad: '%', antes: [87.4, 'la semana pasada'] }, '1 punto más que la semana pasada', 'is-better'],
  [{ valor: 900, unidad: '$', antes: [1240, 'ayer'] }, '$340 menos que ayer', 'is-worse'],
  [{ valor: 80, antes: [80, 'ayer'], mejorMenos: true }, 'Igual que ayer', ''],
])('%o is compared: %s', (cifra, frase, tono) => {
  const lugar = document.createElement('div');
  render(tiraDeCifras([{ valor: 0, leyenda: 'Presentes', ...cifra }]), lugar);
  const cambio = lugar.querySelector('.change');
  expect(cambio?.textContent).toBe(frase);
  expect(cambio?.className.trim()).toBe(`change ${tono}`.trim());
});

test('a state is shown with its tone however it is written, and one that nobody knows as written', () => {
  const estado = insignias({ ACTIVO: ['Activo', 'ok'] });
  const lugar = document.createElement('div');
  render([' activo', 'Constructor'].map(estado), lugar);
  const vistas = [...lugar.querySelectorAll('.tesmor-badge')].map((una) => [una.textContent, una.className.trim()]);
  expect(vistas).toEqual([
    ['Activo', 'tesmor-badge is-ok'],
    ['Constructor', 'tesmor-badge'],
  ]);
});
