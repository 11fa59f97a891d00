import { expect, test, vi } from 'vitest';
import { abrirClaseDePrueba, alumno } from '../../clase-de-prueba';
import { buscarAlumno, estadoDe } from '../../estado';
import { marcarAsistenciaHandler } from '../../marcas/marcar';
import { marcarReconocido } from './marca-inmediata';

test.each([
  ['heard', 'RETARDO', 'BLE_PROXIMITY', 'RETARDO'],
  ['heard', 'AUSENTE', 'BLE_PROXIMITY', 'PRESENTE'],
  ['held to the teacher’s', 'RETARDO', 'NFC_CONTACT', 'PRESENTE'],
] as const)('a phone that is %s after its owner was marked %s', (_, marca, metodo, queda) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true }));
  abrirClaseDePrueba([alumno(1)]);
  marcarAsistenciaHandler(1, marca);
  const suyo = buscarAlumno(1) ?? expect.fail();
  expect(marcarReconocido(suyo, metodo, '')).toBe(true);
  expect(estadoDe(suyo)).toBe(queda);
});
