import { expect, test } from 'vitest';
import { crearServicio } from '../arranque';
import { minutosDe } from '../reloj';

const abrir = (ahora: string, escuela = 'orvic318') => {
  const tienda = crearServicio({ pruebas: true, ahora }).escuelas.tienda(escuela);
  if (!tienda) throw new Error(escuela);
  return tienda;
};

// Near midnight, at a weekend, in a holiday month: whenever somebody starts the server, there is a lesson to teach.
test.each([
  '2026-10-13T10:20:00',
  '2026-10-13T00:07:00',
  '2026-10-13T23:58:00',
  '2026-10-18T18:00:00',
  '2026-12-25T21:33:00',
])('at %s a lesson of `docente` is on, in a timetable without collisions', (ahora) => {
  const tienda = abrir(ahora);
  const minuto = minutosDe(ahora.slice(11, 16));
  const docente = tienda.cuentaDe('docente', 'profesor')?.persona as { Id_Profesor: string };
  const hoy = tienda.horariosDe(docente.Id_Profesor).filter((horario) => tienda.esLectivo(horario, ahora.slice(0, 10)));
  expect(hoy.some((uno) => minutosDe(uno.Hora_Inicio) <= minuto && minuto < minutosDe(uno.Hora_Fin) + 1)).toBe(true);

  const ocupados = [...tienda.horariosClase.values()].flatMap((horario) => {
    const { Id_Profesor, Id_Grado, Id_Grupo } = tienda.asignacionDe(horario);
    return [Id_Profesor, Id_Grado + Id_Grupo].map((quien) => `${quien} ${horario.Dia_Semana} ${horario.Hora_Inicio}`);
  });
  expect(new Set(ocupados).size).toBe(ocupados.length);
});

test('the same seed gives the same school, and no two schools share an id', () => {
  const ahora = '2026-10-13T10:20:00';
  const ids = (escuela: string) => [...abrir(ahora, escuela).alumnos.keys()];
  expect([...abrir(ahora).alumnos.values()]).toEqual([...abrir(ahora).alumnos.values()]);
  const todos = ['orvic318', 'tolmera', 'marcas'].flatMap(ids);
  expect(new Set(todos).size).toBe(todos.length);
});
