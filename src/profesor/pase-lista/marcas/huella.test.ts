import Swal from 'sweetalert2';
import { beforeEach, expect, test, vi } from 'vitest';
import { type EscritorioSimulado, simularEscritorio } from '../../../runtime/plataforma/simuladores/escritorio';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { cambiar, state } from '../estado';
import { leerHuella } from './huella';

let escritorio: EscritorioSimulado;
const llamadas = () =>
  escritorio.llamadas.map(({ operacion, datos }) => [operacion, ...Object.values(datos ?? {})].join(' '));
const empieza = (id: string) => vi.waitFor(() => expect(llamadas().at(-1)).toBe(`BIO_START_CAPTURE ${id} 1`));

beforeEach(() => {
  abrirClaseDePrueba([alumno(1), alumno(2)]);
  escritorio = simularEscritorio();
});

test.each([
  ['{"accion":"BIO_RESULT","success":true}', { 1: 'PRESENTE' }, 'Huella verificada'],
  [{ accion: 'BIO_RESULT', success: false, mensaje: 'Dedo <húmedo>' }, {}, 'Dedo <húmedo>'],
])('after the answer %j the marks are %j', async (respuesta, marcas, texto) => {
  const captura = leerHuella('1');
  await empieza('1');
  escritorio.decir('ruido');
  escritorio.decir({ accion: 'SYNC_STATUS_UPDATE' });
  escritorio.decir(respuesta);
  await captura;
  expect(state.asistenciaModificada).toEqual(marcas);
  expect(Swal.getPopup()?.textContent).toContain(texto);
});

test('a finger that is read once the class has closed does not pass for a mark', async () => {
  const captura = leerHuella('1');
  await empieza('1');
  cambiar().claseActiva = false;
  escritorio.decir({ accion: 'BIO_RESULT', success: true });
  await captura;
  expect(state.asistenciaModificada).toEqual({});
  expect(Swal.getPopup()?.textContent).toContain('La asistencia no se registró.');
});

test('the late answer to a dismissed capture marks nobody', async () => {
  const primera = leerHuella('1');
  await empieza('1');
  Swal.clickCancel();
  await primera;
  const segunda = leerHuella('2');
  escritorio.decir({ accion: 'BIO_RESULT', success: true });
  await empieza('2');
  expect(state.asistenciaModificada).toEqual({});
  escritorio.decir({ accion: 'BIO_RESULT', success: true });
  await segunda;
  expect(state.asistenciaModificada).toEqual({ 2: 'PRESENTE' });
  expect(llamadas()).toEqual(['BIO_START_CAPTURE 1 1', 'BIO_STOP_CAPTURE', 'BIO_START_CAPTURE 2 1']);
});
