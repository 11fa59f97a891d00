import { html } from 'lit-html';
import { expect, test, vi } from 'vitest';
import { abrirDialogo } from '../avisos/dialogo';
import { sustituirDialogos } from './sustituto-dialogos';

// The kit fails to load, as it may on a page.
vi.mock('sweetalert2', () => ({
  get default() {
    return (window.kits?.sweetalert2 as { default: object } | undefined)?.default;
  },
}));

test('a form is sent with Enter, as in the dialog kit', async () => {
  sustituirDialogos();
  const respuesta = abrirDialogo({
    titulo: 'Motivo',
    contenido: html`<input id="motivo" value="Cita médica" />`,
    alConfirmar: () => (document.getElementById('motivo') as HTMLInputElement).value,
  });
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true });
  document.getElementById('motivo')?.dispatchEvent(enter);
  expect(await respuesta).toEqual({ confirmado: true, valor: 'Cita médica' });
});
