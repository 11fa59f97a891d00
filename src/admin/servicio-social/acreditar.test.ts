import { expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import type { Prestador } from '../comun/datos/servicio-social';
import { prepararAcreditacion } from './acreditar';
import { pantalla } from './marcado';

test('hours whose answer got lost are not credited again unseen', async () => {
  document.body.innerHTML = pantalla.markup;
  vi.spyOn(console, 'warn').mockReturnValue();
  let horas = 100;
  vi.stubGlobal('fetch', async (_: string, { method, body }: { method: string; body: string }) => {
    if (method === 'GET') return Response.json({ success: true, data: [{ id: 3, alumno: 'Ana', horas }] });
    horas += JSON.parse(body).horas;
    throw new TypeError('Failed to fetch');
  });
  const abrir = prepararAcreditacion(() => {});
  abrir({ id: '3', nombre: 'Ana', horas } as Prestador);
  porId('acreditar-horas', HTMLInputElement).value = '20';
  const formulario = porId('modal-acreditar-datos', HTMLFormElement);
  const enviar = async (dicho: string) => {
    formulario.requestSubmit();
    await vi.waitFor(() => expect(formulario.textContent).toContain(dicho));
  };
  await enviar('No hay conexión con el servidor');
  await enviar('Ana tiene ya 120 horas, no 100');
  expect(horas).toBe(120);
  expect(porId('acreditar-alumno', HTMLInputElement).value).toContain('120 / 480');
});
