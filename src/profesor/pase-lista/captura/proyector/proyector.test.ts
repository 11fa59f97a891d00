import { expect, test, vi } from 'vitest';
import { porId } from '../../../../runtime/elementos';
import { abrirClaseDePrueba, alumno, ponerMotor } from '../../clase-de-prueba';
import { buscarAlumno, ponerActivacion } from '../../estado';
import { abrirProyectorQrAula, prepararProyector } from './proyector';

test('who has scanned the projected code is in the list when the teacher is back at it', async () => {
  const alumnos = [alumno(1, { estado_actual: 'PRESENTE' })];
  vi.stubGlobal('fetch', async () => Response.json({ success: true, qrData: 'código', data: { alumnos } }));
  abrirClaseDePrueba([alumno(1)]);
  prepararProyector();
  abrirProyectorQrAula();
  porId('btn-cerrar-modal-qr').click();
  await vi.waitFor(() => expect(buscarAlumno(1)?.estado).toBe('PRESENTE'));
});

test('a class that was opened without a network has a code once the school has heard of it', async () => {
  const pedidas: string[] = [];
  vi.stubGlobal('fetch', async (direccion: string) => {
    pedidas.push(direccion.split('/api/')[1] ?? '');
    return Response.json({ success: true, qrData: 'código' });
  });
  Object.assign(ponerMotor(), { sincronizar: async () => pedidas.push('what waits') });
  abrirClaseDePrueba([alumno(1)]);
  ponerActivacion({ clase_activa: true, es_offline: true });
  prepararProyector();
  abrirProyectorQrAula();
  await vi.waitFor(() => expect(pedidas).toEqual(['what waits', 'qr/generar']));
  Object.assign(window, { TesmorOffline: undefined });
});
