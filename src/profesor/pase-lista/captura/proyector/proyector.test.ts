import { expect, test, vi } from 'vitest';
import { porId } from '../../../../runtime/elementos';
import { abrirClaseDePrueba, alumno } from '../../clase-de-prueba';
import { buscarAlumno } from '../../estado';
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
