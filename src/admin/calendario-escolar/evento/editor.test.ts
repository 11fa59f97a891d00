import { expect, test, vi } from 'vitest';
import { campoPorId, estaAbierto } from '../../../runtime/elementos';
import type { Ciclo } from '../../comun/datos/ciclos';
import pagina from '../calendario-escolar.page';
import { prepararEditor } from './editor';

test('a day that is pressed before the cycles are there opens its event once they come', async () => {
  document.body.innerHTML = pagina.body.markup;
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: [] }));
  const editor = prepararEditor(vi.fn());
  editor.nuevoEnCiclo('2026-10-19');
  editor.ponerCiclos([{ id: '1', nombre: '2026-2027', activo: true } as Ciclo]);
  await vi.waitFor(() => expect(campoPorId('evento-inicio').value).toBe('2026-10-19'));
  expect(estaAbierto('evento')).toBe(true);
});
