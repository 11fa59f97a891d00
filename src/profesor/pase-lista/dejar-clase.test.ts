import { expect, test, vi } from 'vitest';
import { leerClase } from '../comun/datos/clases';
import { seleccionarClase } from './clase/seleccion';
import { abrirClaseDePrueba, alumno } from './clase-de-prueba';
import { seleccionarDia } from './dia/semana';
import { state } from './estado';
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
  state.clases.push(leerClase({ Id_Horario_Clase: 8 }));
  marcarAlumno(1, 'AUSENTE');
  const otroDia = seleccionarDia('2026-01-05');
  const otraClase = seleccionarClase(ultima);
  responder(Response.json({ success: true }));
  await Promise.all([otroDia, otraClase]);
  expect([sesionAbierta()?.idClase, sesionAbierta()?.fecha]).toEqual([String(ultima), fecha]);
});
