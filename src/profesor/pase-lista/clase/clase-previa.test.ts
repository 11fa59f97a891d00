import Swal from 'sweetalert2';
import { expect, test, vi } from 'vitest';
import { estaAbierto } from '../../../runtime/elementos';
import { abrirClaseDePrueba, alumno, ponerMotor } from '../clase-de-prueba';
import { anotarMarca, ponerActivacion } from '../estado';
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

test('a class that was opened without a network is open at school since then when it gets the marks of the class before', async () => {
  abrirTrasOtra();
  await cargarAlumnos();
  const pedir = vi.spyOn(window, 'fetch');
  const abierta_aqui = Date.now() - 20 * 60_000;
  ponerActivacion({ clase_activa: true, es_offline: true, abierta_aqui });
  const copia = copiarDeLaClaseAnterior();
  await vi.waitFor(() => expect(Swal.getTitle()?.textContent).toBe('¿Sincronizar asistencias?'));
  Swal.clickConfirm();
  await copia;
  const cambios = pedir.mock.calls.filter(([, envio]) => envio?.method === 'POST');
  expect(cambios.map(([direccion]) => String(direccion).split('/').at(-1))).toEqual([
    'activar',
    'sincronizar-clase-anterior',
  ]);
  expect(JSON.parse(String(cambios[0]?.[1]?.body))).toMatchObject({ timestamp_captura: abierta_aqui });
});

test('marks of the class before are copied only once the school has them all', async () => {
  abrirTrasOtra();
  vi.stubGlobal('indexedDB', undefined);
  const { DB } = ponerMotor();
  await cargarAlumnos();
  const asistencias = [{ id_alumnado: '1', estado: 'AUSENTE', observaciones: null }] as const;
  await DB.encolarAsistencia({
    id_horario_clase: 6,
    fecha: sesionAbierta()?.fecha ?? '',
    asistencias: [...asistencias],
  });
  void copiarDeLaClaseAnterior();
  await vi.waitFor(() =>
    expect(document.querySelector('.tesmor-toast')?.textContent).toContain('Aún se envían marcas'),
  );
  Object.assign(window, { TesmorOffline: undefined });
});
