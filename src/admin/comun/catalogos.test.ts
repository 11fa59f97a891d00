import { expect, test, vi } from 'vitest';
import { ofrecerCatalogos } from './catalogos';

test('selects that name the school’s grades get them by one request, and after a failure when somebody reaches for one', async () => {
  document.body.innerHTML = `<select data-catalogo="grados"><option value="">Todos los grados</option></select>
    <select data-catalogo="grados"><option value="3" selected>3</option></select>`;
  const opciones = () => [...document.querySelectorAll('option')].map(({ value, text }) => [value, text]);
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async () => Response.json({ success: false }));
  await ofrecerCatalogos();
  expect(opciones()).toHaveLength(2);

  const contestar = vi.fn(async () =>
    Response.json({ success: true, data: [{ Id_Grado: '3   ', NomGrado: 'Tercero' }] }),
  );
  vi.stubGlobal('fetch', contestar);
  document.querySelector('select')?.focus();
  await vi.waitFor(() =>
    expect(opciones()).toEqual([
      ['', 'Todos los grados'],
      ['3', 'Tercero'],
      ['3', 'Tercero'],
    ]),
  );
  expect(contestar).toHaveBeenCalledOnce();
});
