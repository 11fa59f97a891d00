import { expect, test, vi } from 'vitest';
import { simularTelefono } from '../../../../runtime/plataforma/simuladores/telefono';
import { abrirClaseDePrueba, alumno } from '../../clase-de-prueba';
import { estadoDe, state } from '../../estado';
import { marcarAlumno } from '../../marcas/marcar';
import { momentos } from '../../momentos';
import { encenderRadar, escucharRadar } from './radar';

test('whom the teacher marks absent although his phone is in the room stays so when the list comes again', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true }));
  abrirClaseDePrueba([alumno(1201)]);
  simularTelefono();
  escucharRadar();
  await encenderRadar();
  const oir = () => window.TesmorBLE?.simulateDetection(1201);
  const marcas = () => state.alumnos.map(estadoDe);
  oir();
  await vi.waitFor(() => expect(marcas()).toEqual(['PRESENTE']));
  marcarAlumno(1201, 'AUSENTE');
  momentos.llegaLaLista.ocurre();
  oir();
  await window.TesmorBLE?.stopRadar();
  expect(marcas()).toEqual(['AUSENTE']);
});
