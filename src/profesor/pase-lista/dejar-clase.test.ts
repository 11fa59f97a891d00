import { IDBFactory } from 'fake-indexeddb';
import { expect, test, vi } from 'vitest';
import { leerClase } from '../comun/datos/clases';
import { seleccionarClase } from './clase/seleccion';
import { abrirClaseDePrueba, alumno, ponerMotor } from './clase-de-prueba';
import { dejarSesion } from './dejar-clase';
import { seleccionarDia } from './dia/semana';
import { cambiar, hayMarcasSinGuardar } from './estado';
import { marcarAlumno } from './marcas/marcar';
import { sesionAbierta } from './sesion';

test.each([
  ['another class', 8],
  ['the class that is still open', 7],
])('who changes his mind while marks are being saved gets the last that he asked for: %s', async (_, ultima) => {
  let responder = (_: Response) => {};
  const guardado = new Promise<Response>((listo) => {
    responder = listo;
  });
  vi.stubGlobal('fetch', async (_: string, { method }: RequestInit) =>
    method === 'POST' ? guardado : Response.json({ success: true, data: [] }),
  );
  const { fecha } = abrirClaseDePrueba([alumno(1)]);
  cambiar().clases.push(leerClase({ Id_Horario_Clase: 8 }));
  marcarAlumno(1, 'AUSENTE');
  const otroDia = seleccionarDia('2026-01-05');
  const otraClase = seleccionarClase(ultima);
  responder(Response.json({ success: true }));
  await Promise.all([otroDia, otraClase]);
  expect([sesionAbierta()?.idClase, sesionAbierta()?.fecha]).toEqual([String(ultima), fecha]);
});

test('marks that the school refuses stay on the device when the class is left', async () => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  vi.stubGlobal('fetch', async () => Response.json({ success: false, message: 'Bad Request' }, { status: 400 }));
  abrirClaseDePrueba([alumno(1), alumno(2)]);
  const { DB } = ponerMotor();
  for (const id of [1, 2]) marcarAlumno(id, 'PRESENTE');
  expect([await dejarSesion(), hayMarcasSinGuardar()]).toEqual([true, false]);
  expect(await DB.obtenerColaAsistencia()).toMatchObject([
    { asistencias: [{ id_alumnado: '1' }, { id_alumnado: '2' }] },
  ]);
  Object.assign(window, { TesmorOffline: undefined });
});
