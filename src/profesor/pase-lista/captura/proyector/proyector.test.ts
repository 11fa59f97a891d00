import { expect, test, vi } from 'vitest';
import { porId } from '../../../../runtime/elementos';
import { abrirClaseDePrueba, alumno } from '../../clase-de-prueba';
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

test('a class that was opened without a network is opened at school once its code is projected', async () => {
  const pedidas: string[] = [];
  const cuerpos: unknown[] = [];
  vi.stubGlobal('fetch', async (direccion: string, { body }: RequestInit) => {
    pedidas.push(direccion);
    cuerpos.push(JSON.parse(String(body)));
    return Response.json({ success: true, qrData: 'código', data: {} });
  });
  abrirClaseDePrueba([alumno(1)]);
  const abierta_aqui = Date.now() - 20 * 60_000;
  ponerActivacion({ clase_activa: true, es_offline: true, abierta_aqui });
  prepararProyector();
  abrirProyectorQrAula();
  await vi.waitFor(() => expect(pedidas).toHaveLength(2));
  porId('btn-qr-modal-regenerar').click();
  await vi.waitFor(() => expect(pedidas).toHaveLength(3));
  expect(pedidas.map((una) => una.split('/api/')[1])).toEqual(['profesor-clases/activar', 'qr/generar', 'qr/generar']);
  expect(cuerpos[0]).toMatchObject({ timestamp_captura: abierta_aqui }); // else the school would take its teacher for late
  expect(porId('badge-activacion-titulo').textContent).toBe('Sesión de clase activa');
});
