import { expect, test, vi } from 'vitest';
import type { Expediente } from '../comun/datos/alumnos';
import { aceptaElTurno } from './otro-turno';

const B_VESPERTINO = { grado: '5', grupo: 'B', turno: 'VES' };
const suyo = (Id_Alumnado: number, Turno: string) => ({
  Id_Alumnado,
  Id_Turno: Turno.slice(0, 3).toUpperCase(),
  Turno,
});

test.each([
  ['finds the group in another shift', [suyo(1, 'Matutino')], undefined, true],
  ['finds others there', [suyo(1, 'Matutino'), suyo(2, 'Vespertino')], undefined, false],
  ['is the first of a new group', [], undefined, false],
  ['finds only himself there', [suyo(1, 'Matutino'), suyo(7, 'Vespertino')], 'A', true],
  ['stays in his class', [suyo(1, 'Matutino')], 'B', false],
])('who %s', async (_, delGrupo, antes, pregunta) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: delGrupo }));
  const clase = { grado: { id: '5' }, grupo: { id: antes }, turno: { id: 'VES' } };
  const acepta = aceptaElTurno(B_VESPERTINO, antes ? ({ id: '7', ...clase } as Expediente) : undefined);
  if (pregunta) {
    const cambiar = () => document.querySelector<HTMLButtonElement>('.swal2-show .swal2-cancel');
    await vi.waitFor(() => expect(cambiar()?.textContent).toBe('Cambiar el turno'));
    cambiar()?.click();
  }
  expect(await acepta).toBe(!pregunta);
});
