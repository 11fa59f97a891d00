import { expect, test, vi } from 'vitest';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { escucharEventos } from '../../runtime/eventos';
import { seguirLasClases } from './eventos';
import { recargarMesa } from './recarga';

vi.mock('../../runtime/avisos/notificacion');
vi.mock('../../runtime/eventos');
vi.mock('./recarga');

test('events that never stop cost one reload every few seconds, and each says what there is to know', async () => {
  vi.useFakeTimers();
  seguirLasClases();
  const reacciones = vi.mocked(escucharEventos).mock.calls[0]?.[0];
  reacciones?.reingreso_alumno?.({ nombreAlumno: 'Ana', minutosAusente: 22, excedioLimiteAusencia: true });
  reacciones?.reingreso_alumno?.({});
  for (let ms = 0; ms < 10_000; ms += 200) {
    reacciones?.clase_activada?.(undefined); // unreadable
    await vi.advanceTimersByTimeAsync(200);
  }
  expect(recargarMesa).toHaveBeenCalledTimes(2);
  const dichos = vi
    .mocked(mostrarNotificacion)
    .mock.calls.map(([titulo, tipo, opciones]) => [titulo, tipo, opciones?.texto]);
  expect(dichos).toEqual([
    ['Reingreso al aula: Ana', 'error', '⚠️ Excedió tiempo límite (22 min)'],
    ['Reingreso al aula: Alumno', 'success', 'Ausencia: 0 min · Asistencia intacta'],
  ]);
});
