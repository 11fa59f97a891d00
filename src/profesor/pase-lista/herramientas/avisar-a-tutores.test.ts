import { expect, test, vi } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { avisarATutores } from './avisar-a-tutores';

test.each([
  ['hears of it', () => Response.json({ success: true }), true],
  ['will hear with the next marks', () => Response.json({ success: false }, { status: 400 }), true],
  ['has ended the session', () => Response.json({ success: false }, { status: 401 }), false],
  ['does not answer', () => Promise.reject(new TypeError('Failed to fetch')), false],
])('the switch for guardians shows what the school knows: it %s', async (_, contestar, queda) => {
  const pedidos: unknown[] = [];
  vi.stubGlobal('fetch', async (_direccion: string, { body }: RequestInit) => {
    pedidos.push(JSON.parse(String(body)));
    return contestar();
  });
  abrirClaseDePrueba([alumno(1, { estado_actual: 'AUSENTE' })]);
  const interruptor = porId('toggle-notificar-faltas', HTMLInputElement);
  interruptor.checked = true;
  await avisarATutores();
  expect(pedidos).toMatchObject([{ asistencias: [], notificar_tutores: true }]);
  expect(interruptor.checked).toBe(queda);
});
