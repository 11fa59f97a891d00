import { expect, test, vi } from 'vitest';
import { conEspera } from '../../runtime/controles';
import { prepararSalida } from './al-salir';

test('until the next page has come, the form takes nobody else; then it serves again', async () => {
  vi.useFakeTimers();
  document.body.innerHTML =
    '<form><input type="password" value="Orvic318"><button type="button">ver</button><button>Entrar</button></form>';
  const [clave, entrar] = [document.querySelector('input'), document.querySelector('button:last-child')];
  if (!clave || !(entrar instanceof HTMLButtonElement)) throw new Error('The form is not there');
  prepararSalida(clave);
  const entrando = conEspera(entrar, 'Entrando...', async () => window.dispatchEvent(new Event('beforeunload')));
  await vi.advanceTimersByTimeAsync(1);
  await entrando;
  expect([entrar.disabled, entrar.textContent]).toEqual([true, expect.stringContaining('Abriendo...')]);
  await vi.advanceTimersByTimeAsync(20_000);
  expect([entrar.disabled, entrar.textContent]).toEqual([false, 'Entrar']);
});
