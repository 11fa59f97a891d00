import { expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { TOPE_DEL_PADRON } from '../comun/datos/alumnos';
import { verEstado } from './filtros';
import { prepararAlumnos } from './lista';
import { pantalla } from './marcado';

test('who lacks a guardian is found among all students, also beyond the longest list', async () => {
  document.body.innerHTML = pantalla.markup;
  const data = Array.from({ length: TOPE_DEL_PADRON + 1 }, (_, lugar) => ({
    Id_Alumnado: lugar + 1,
    Nombre_Completo: `Alumno ${lugar + 1}`,
    Id_Tutor: lugar < TOPE_DEL_PADRON ? 1 : null,
  }));
  vi.stubGlobal('fetch', async (direccion: string) => {
    const limite = new URL(direccion, location.href).searchParams.get('limit');
    return Response.json({ success: true, data: data.slice(0, Number(limite) || undefined) });
  });
  const nada = vi.fn();
  prepararAlumnos({
    promover: nada,
    darDeBaja: nada,
    reasignar: nada,
    verDetalles: nada,
    editar: nada,
    eliminar: nada,
  });
  const lista = () => porId('alumnos').textContent;
  const noEstanTodos = 'Se muestran los primeros 2,000 alumnos';
  verEstado('sin-tutor');
  await vi.waitFor(() => expect(lista()).toContain('Alumno 2001'), 10_000);
  expect(lista()).not.toContain(noEstanTodos);
  verEstado('Activo');
  await vi.waitFor(() => expect(lista()).toContain(noEstanTodos), 10_000);
});
