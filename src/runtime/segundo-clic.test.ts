import { expect, test, vi } from 'vitest';
import { atajarSegundoClic } from './segundo-clic';

test('who presses everything twice neither closes the question that has come nor the menu that is open', () => {
  document.body.innerHTML = `
    <div class="swal2-container"></div><button aria-expanded="false">Menú</button><button>Siguiente</button>`;
  atajarSegundoClic();
  const pulsados = [...document.body.children].map((lugar) => {
    const alPulsar = vi.fn();
    lugar.addEventListener('click', alPulsar);
    for (const detail of [1, 2]) lugar.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }));
    return alPulsar.mock.calls.length;
  });
  expect(pulsados).toEqual([1, 1, 2]);
});
