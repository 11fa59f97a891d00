import Swal from 'sweetalert2';
import { expect, test, vi } from 'vitest';
import { estaAbierto } from '../../../runtime/elementos';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { sincronizarClaseAnteriorHandler } from './clase-previa';
import { cargarAlumnos } from './lista';

test('marks of the class before are offered until they have been copied', async () => {
  const clase = { clase_previa_consecutiva: { id_horario_clase: 6, asistencias_registradas: 1 } };
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: { alumnos: [alumno(1)], clase } }));
  abrirClaseDePrueba([alumno(1)]);
  await cargarAlumnos();
  expect(estaAbierto('banner-clase-consecutiva')).toBe(true);
  const copia = sincronizarClaseAnteriorHandler();
  await vi.waitFor(() => expect(Swal.getTitle()?.textContent).toBe('¿Sincronizar asistencias?'));
  Swal.clickConfirm();
  await copia;
  expect(estaAbierto('banner-clase-consecutiva')).toBe(false);
});
