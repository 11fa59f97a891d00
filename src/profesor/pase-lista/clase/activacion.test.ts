import Swal from 'sweetalert2';
import { expect, test, vi } from 'vitest';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { state } from '../estado';
import { traerHerramientas } from '../herramientas/traer';
import { activarClaseHandler } from './activacion';

const negativa = { success: false, message: 'La clase inicia a las 12:00.' };

test.each([
  ['without a network the roll begins', () => Promise.reject(new TypeError('Failed to fetch')), true],
  ['while the server is down the roll begins', () => new Response('<h1>502</h1>', { status: 502 }), true],
  ['outside its hours a class stays closed', () => Response.json(negativa, { status: 409 }), false],
])('%s', async (_, respuesta, seMarca) => {
  vi.stubGlobal('fetch', async () => respuesta());
  abrirClaseDePrueba([alumno(1)]);
  await traerHerramientas();
  Object.assign(state, { claseActiva: false, estadoActivacion: { puede_activar: true } });
  await activarClaseHandler();
  expect([state.claseActiva, Boolean(state.estadoActivacion?.es_offline)]).toEqual([seMarca, seMarca]);
  const titulo = seMarca ? 'Clase activada (Modo offline)' : 'Horario no autorizado para activar clase';
  await vi.waitFor(() => expect(Swal.getTitle()?.textContent).toBe(titulo));
});
