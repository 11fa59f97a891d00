import { expect, test } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { DIAS, prepararDias } from './dias';
import { casillasDeDias } from './marcado';

test('a form that was refused for want of a day is not held back for the next record', () => {
  document.body.innerHTML = `<form id="horario">${casillasDeDias('dias', 'Días', [['Todos', DIAS]]).markup}</form>`;
  const formulario = porId('horario', HTMLFormElement);
  prepararDias('dias').exigir('Elige un día');
  expect([formulario.checkValidity(), porId('dias').textContent]).toEqual([false, expect.stringContaining('Elige un')]);
  formulario.reset();
  expect([formulario.checkValidity(), porId('dias').textContent]).toEqual([
    true,
    expect.not.stringContaining('Elige un'),
  ]);
});
