import { expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { TOPE_DEL_PADRON } from '../comun/datos/alumnos';
import { verEstado } from './filtros';
import { prepararAlumnos } from './lista';
import { pantalla } from './marcado';

test.each([
  [TOPE_DEL_PADRON, true],
  [TOPE_DEL_PADRON - 1, false],
])('that nobody of %i students lacks a guardian may not be true of the whole school', async (cuantos, hayMas) => {
  document.body.innerHTML = pantalla.markup;
  const data = Array.from({ length: cuantos }, (_, lugar) => ({ Id_Alumnado: lugar + 1, Id_Tutor: 1 }));
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  const nada = vi.fn();
  prepararAlumnos({
    promover: nada,
    darDeBaja: nada,
    reasignar: nada,
    verDetalles: nada,
    editar: nada,
    eliminar: nada,
  });
  verEstado('sin-tutor');
  await vi.waitFor(() => expect(porId('alumnos').textContent).toContain('No se encontraron alumnos'), 10_000);
  expect(porId('alumnos').textContent?.includes('Se muestran los primeros 2,000 alumnos')).toBe(hayMas);
});
