import { expect, test, vi } from 'vitest';
import { abrirClaseDePrueba, alumno } from '../../clase-de-prueba';
import { buscarAlumno, estadoDe, state } from '../../estado';
import { marcarAlumno } from '../../marcas/marcar';
import { marcarReconocido } from './marca-inmediata';

test.each([
  ['heard', 'RETARDO', 'BLE_PROXIMITY', 'RETARDO'],
  ['heard', 'AUSENTE', 'BLE_PROXIMITY', 'PRESENTE'],
  ['held to the teacher’s', 'RETARDO', 'NFC_CONTACT', 'PRESENTE'],
] as const)('a phone that is %s after its owner was marked %s', (_, marca, metodo, queda) => {
  const pedir = vi.fn<typeof fetch>(async () => Response.json({ success: true }));
  vi.stubGlobal('fetch', pedir);
  abrirClaseDePrueba([alumno(1)]);
  marcarAlumno(1, marca);
  const suyo = buscarAlumno(1) ?? expect.fail();
  expect(marcarReconocido(suyo, metodo, '')).toBe(true);
  expect(estadoDe(suyo)).toBe(queda);
  const { timestamp_captura } = JSON.parse(String(pedir.mock.calls[0]?.[1]?.body));
  expect(timestamp_captura).toBe(state.marcadaEn[1]); // else the server would take the mark for an older one
});
