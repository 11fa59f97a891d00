import { expect, test, vi } from 'vitest';
import { buscarClase, cargarClasesActivas } from './clases';

test('yesterday’s classes, whose answer comes after midnight, don’t take the place of today’s', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-10-13T13:00:00') });
  const contestar: Record<string, (respuesta: Response) => void> = {};
  vi.stubGlobal('fetch', (direccion: string) => {
    const fecha = direccion.split('fecha=')[1];
    if (!fecha) return Promise.resolve(Response.json({ success: true, data: [] }));
    return new Promise((listo) => {
      contestar[fecha] = listo;
    });
  });
  const con = (id: number) => Response.json({ success: true, data: [{ Id_Horario_Clase: id }] });
  const ayer = cargarClasesActivas(() => {});
  await vi.waitFor(() => expect(contestar['2026-10-13']).toBeDefined());
  vi.setSystemTime(new Date('2026-10-14T07:00:00'));
  const hoy = cargarClasesActivas(() => {});
  await vi.waitFor(() => expect(contestar['2026-10-14']).toBeDefined());
  contestar['2026-10-14']?.(con(14));
  await hoy;
  contestar['2026-10-13']?.(con(13));
  await ayer;
  expect([buscarClase('13'), buscarClase('14')?.id]).toEqual([undefined, '14']);
});
