import { afterEach, expect, test, vi } from 'vitest';
import type { Registro } from '../../../runtime/registro';
import { leerClase } from '../../comun/datos/clases';
import { guardarListasDelDia } from './precarga';

afterEach(() => {
  Object.assign(window, { TesmorOffline: undefined });
});

test('every class of the day is kept on the device, but never over marks made meanwhile', async () => {
  vi.useFakeTimers();
  const copias = new Map<string, Registro[]>([['1', [{ id: 'de antes' }]]]);
  const DB = {
    obtenerAlumnosClase: async (id: string) => copias.get(id) ?? null,
    guardarAlumnosClase: async (id: string, alumnos: Registro[]) => copias.set(id, alumnos),
  };
  Object.assign(window, { TesmorOffline: { DB } });
  vi.stubGlobal('fetch', async (direccion: string) => {
    if (direccion.includes('/3?')) throw new TypeError('Failed to fetch');
    if (direccion.includes('/2?')) copias.set('2', [{ id: 'marcado' }]);
    return Response.json({ success: true, data: [{ id_alumnado: 5 }] });
  });
  const clases = ['1', '2', '3', '4'].map((Id_Horario_Clase) => leerClase({ Id_Horario_Clase }));
  void guardarListasDelDia(clases, '2026-10-13');
  await vi.advanceTimersByTimeAsync(15_000);
  expect([...copias].map(([id, [alumno]]) => [id, alumno?.id ?? alumno?.Id_Alumnado])).toEqual([
    ['1', 'de antes'],
    ['2', 'marcado'],
    ['4', '5'],
  ]);
});
