import { expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { getAuthHeaders } from './cabeceras';

test('a request speaks for the teacher, the school and the device, and only the device may be another', () => {
  abrirPagina('https://tesmor.example/profesor/bitacora.html');
  expect(getAuthHeaders({ Authorization: 'Bearer otro', 'X-Tenant-ID': 'otra' })).toEqual({
    Authorization: 'Bearer otro',
    'X-Tenant-ID': 'orvic318',
  });
  localStorage.setItem('tesmor_profesor_token', 'docente');
  localStorage.setItem('tesmor_token', 'ultimo');
  localStorage.setItem('tesmor_device_id', 'equipo');
  localStorage.setItem('tenant_id', 'escuela');
  const suyas = { Authorization: 'Bearer docente', 'X-Tenant-ID': 'escuela' };
  expect(getAuthHeaders({ Authorization: 'Bearer otro' })).toEqual({ ...suyas, 'X-Device-Id': 'equipo' });
  expect(getAuthHeaders({ 'X-Device-Id': 'propio' })).toEqual({ ...suyas, 'X-Device-Id': 'propio' });
});
