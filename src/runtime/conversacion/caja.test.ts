import { expect, test } from 'vitest';
import { porId } from '../elementos';
import { prepararCaja } from './caja';

test.each([
  ['texto', 'texto'],
  ['enviar', 'texto'],
  ['buscar', 'buscar'],
])('who is at #%s when a slow message has gone goes on at #%s', async (donde, despues) => {
  document.body.innerHTML = `
    <input id="buscar"><form><textarea id="texto"></textarea><button id="enviar">Enviar</button></form>`;
  let irse = (_: boolean) => {};
  const caja = prepararCaja('texto', () => new Promise((listo) => (irse = listo)));
  caja.abrir('familia-7');
  caja.insertar('Mañana hay junta');
  const enviado = caja.enviar();
  porId(donde).focus();
  irse(true);
  await enviado;
  expect(document.activeElement?.id).toBe(despues);
  expect(porId('texto', HTMLTextAreaElement).value).toBe('');
});
