import { BroadcastChannel } from 'node:worker_threads';
import { expect, test, vi } from 'vitest';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { buscarAlumno, estadoDe } from '../estado';
import { guardarAsistencia, seguirOtrasPestanas } from './guardado';
import { ponerMarca } from './marcar';

test('an answer that comes late does not undo what another tab has marked since', async () => {
  let contestar = (_: Response) => {};
  vi.stubGlobal('fetch', () => new Promise<Response>((listo) => (contestar = listo)));
  vi.stubGlobal('BroadcastChannel', BroadcastChannel);
  const sesion = abrirClaseDePrueba([alumno(1)]);
  seguirOtrasPestanas();
  const estado = () => estadoDe(buscarAlumno(1) ?? expect.fail());
  ponerMarca('1', 'AUSENTE');
  const guardado = guardarAsistencia();
  const otra = new BroadcastChannel('tesmor-pase-lista');
  const marca = { id_alumnado: '1', estado: 'PRESENTE', timestamp_captura: Date.now() + 1 };
  otra.postMessage({ idClase: '7', fecha: sesion.fecha, asistencias: [marca] });
  await vi.waitFor(() => expect(estado()).toBe('PRESENTE'));
  contestar(Response.json({ success: true }));
  await guardado;
  expect(estado()).toBe('PRESENTE');
  otra.close();
});
