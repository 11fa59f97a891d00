import { expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { cuantosEsperan } from './pendientes';

test('who signs out is asked about what waits, not about what the school refused', () => {
  const registro = { bodyData: {}, tipoMovimiento: 'ENTRADA', dueno: 'orvic318_57' };
  abrirPagina('https://orvic318.tesmor.example/alumnos/dashboard.html', {
    tesmor_cached_student: JSON.stringify({ alumno: { Id_Alumnado: 57 } }),
    tesmor_offline_asistencias: JSON.stringify([
      { ...registro, id: 'OFF_1', negativa: 'El código ya venció.', leido: 'El código ya venció.' },
      { ...registro, id: 'OFF_2' },
    ]),
  });
  expect(cuantosEsperan()).toBe(1);
});
