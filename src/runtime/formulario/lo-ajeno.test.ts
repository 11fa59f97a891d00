import { expect, test } from 'vitest';
import { campoPorId } from '../elementos';
import { leerFormulario } from './campos';
import { respetarLoAjeno } from './lo-ajeno';

test('what was changed before the record came stays, and the rest of the form follows the record', () => {
  document.body.innerHTML = `
    <form id="avisos">
      <input type="checkbox" id="faltas" name="faltas" checked><input type="checkbox" name="clases">
      <input id="desde" name="desde" value="22:00"><input name="hasta" value="07:00">
    </form>`;
  campoPorId('faltas').checked = false;
  campoPorId('desde').value = '21:00';
  const loAjeno = respetarLoAjeno('avisos');
  loAjeno.ponerAlDia({ faltas: true, clases: true, desde: '20:30', hasta: '06:45' });
  expect(leerFormulario('avisos')).toEqual({ faltas: '', clases: 'on', desde: '21:00', hasta: '06:45' });
});
