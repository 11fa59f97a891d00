import Swal from 'sweetalert2';
import { expect, test, vi } from 'vitest';
import { estaAbierto } from '../../../runtime/elementos';
import { abrirClaseDePrueba, alumno, ponerMotor } from '../clase-de-prueba';
import { anotarMarca } from '../estado';
import { sesionAbierta } from '../sesion';
import { copiarDeLaClaseAnterior } from './clase-previa';
import { cargarAlumnos } from './lista';

const clase = { clase_previa_consecutiva: { id_horario_clase: 6, asistencias_registradas: 1 } };

function abrirTrasOtra(estado_activacion = {}) {
  const data = { alumnos: [alumno(1)], clase, estado_activacion };
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  abrirClaseDePrueba([alumno(1)]);
}

test('a roll that has been concluded is not offered the marks of the class before', async () => {
  abrirTrasOtra({ clase_cerrada: true });
  await cargarAlumnos();
  expect(estaAbierto('banner-clase-consecutiva')).toBe(false);
});

test('marks of the class before are offered until they have been copied, and the question tells who keeps his own', async () => {
  abrirTrasOtra();
  await cargarAlumnos();
  expect(estaAbierto('banner-clase-consecutiva')).toBe(true);
  anotarMarca('1', 'AUSENTE');
  const copia = copiarDeLaClaseAnterior();
  await vi.waitFor(() => expect(Swal.getTitle()?.textContent).toBe('¿Sincronizar asistencias?'));
  expect(Swal.getHtmlContainer()?.textContent).toContain('Conservan su marca');
  Swal.clickConfirm();
  await copia;
  expect(estaAbierto('banner-clase-consecutiva')).toBe(false);
});

test.each([
  ['are on their way', undefined, 'Aún se envían marcas'],
  ['were refused, as their teacher knows', Date.now(), '¿Sincronizar asistencias?'],
])('marks of the class before are copied once the school has them all; where some %s', async (_, negadaEn, dice) => {
  abrirTrasOtra();
  vi.stubGlobal('indexedDB', undefined);
  const { DB } = ponerMotor();
  await cargarAlumnos();
  const asistencias = [{ id_alumnado: '1', estado: 'AUSENTE', observaciones: null }];
  const fecha = sesionAbierta()?.fecha ?? '';
  const captura = await DB.encolarAsistencia({ id_horario_clase: 6, fecha, asistencias });
  await DB.reemplazarEnCola('asistencia', { ...captura, negadaEn });
  void copiarDeLaClaseAnterior();
  await vi.waitFor(() => expect(document.body.textContent).toContain(dice));
  Object.assign(window, { TesmorOffline: undefined });
});
