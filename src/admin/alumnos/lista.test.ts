import { expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { verEstado } from './filtros';
import { prepararAlumnos, TOPE_DEL_PADRON } from './lista';
import { pantalla } from './marcado';

const nada = vi.fn();
const ACCIONES = {
  promover: nada,
  darDeBaja: nada,
  reasignar: nada,
  verDetalles: nada,
  editar: nada,
  eliminar: nada,
};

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
  prepararAlumnos(ACCIONES);
  const lista = () => porId('alumnos').textContent;
  const noEstanTodos = 'Se muestran los primeros 2,000 alumnos';
  verEstado('sin-tutor');
  await vi.waitFor(() => expect(lista()).toContain('Alumno 2001'), 10_000);
  expect(lista()).not.toContain(noEstanTodos);
  verEstado('Activo');
  await vi.waitFor(() => expect(lista()).toContain(noEstanTodos), 10_000);
});

test('each student stands under the right headings, also where the server has codes alone or no class', async () => {
  document.body.innerHTML = pantalla.markup;
  const data = [
    {
      Id_Alumnado: 7,
      Nro_de_Control: '1068 ',
      Nombre_Completo: 'Ana Ávila',
      Estado_Alu: 'Activo',
      Id_Grado: '5',
      NomGrado: 'Tercero',
      Id_Grupo: 'B ',
      Grupo: 'B',
      Id_Turno: 'MAT',
      Turno: 'Matutino',
    },
    {
      Id_Alumnado: 8,
      Nro_de_Control: '1069',
      ApPat: 'DE LA CRUZ',
      ApMat: 'SOL',
      Nombre: 'LUIS',
      Id_Grado: '5',
      Id_Grupo: 'A',
      Id_Turno: 'VES',
      Estado_Alu: 'Inactivo',
    },
    { Id_Alumnado: 9, Nro_de_Control: '1070', Estado_Alu: 'Huerfano' },
  ];
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  void prepararAlumnos(ACCIONES).consultar();
  await vi.waitFor(() => expect(porId('alumnos').textContent).toContain('1070'));
  const textos = (fila: Element) =>
    [...fila.querySelectorAll('th, td')].slice(1, -1).map(({ textContent }) => textContent?.trim());
  expect([...porId('alumnos').querySelectorAll('tr')].map(textos)).toEqual([
    ['#', 'Nombre completo', 'No. control', 'Grado y grupo', 'Turno', 'Estado'],
    ['1', 'Ana Ávila', '1068', 'Tercero - B', 'Matutino', 'Activo'],
    ['2', 'DE LA CRUZ SOL LUIS', '1069', '5 - A', 'VES', 'Inactivo'],
    ['3', 'Sin nombre', '1070', '—', '—', 'Huérfano'],
  ]);
});
