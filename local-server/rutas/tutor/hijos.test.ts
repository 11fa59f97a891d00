import { expect, test } from 'vitest';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Clase } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { registrarAcceso } from '../../tienda/asistencia/accesos';
import { abrirPorCaptura, guardarMarcas } from '../../tienda/asistencia/clases';
import { registrarEnClase } from '../../tienda/asistencia/registros';

test('a mother whose first child has left the school opens her page with the one who still comes', async () => {
  const tutor = (await abrirPrueba()).como('tutor', 'tutor');
  const pedirHijos = async () => (await tutor.pedir('GET', '/api/tutor/alumnos')).alumnos;
  const [primero, segundo] = await pedirHijos();
  const panelDe = ({ id }: { id: number }) => tutor.pedir('GET', `/api/tutor/dashboard?idAlumnado=${id}`);
  expect(await panelDe(primero)).toMatchObject({ sinClases: null });
  Object.assign(tutor.tienda.alumnos.get(primero.id) ?? {}, { Estado_Alu: 'Inactivo' });
  const despues = await pedirHijos();
  expect(despues[0].id).toBe(segundo.id);
  expect(await tutor.pedir('GET', '/api/tutor/dashboard')).toEqual(await panelDe(segundo));
  expect(await panelDe(primero)).toMatchObject({ sinClases: 'ya no está inscrito' });
});

test.each([
  ['on a Sunday', '2026-10-18T09:05:00', 'fin de semana'],
  ['once the new school year has begun that the office has yet to make', '2027-09-06T09:05:00', null],
])('a mother reads when her child came in: %s', async (_, momento, sinClases) => {
  const { reloj, como } = await abrirPrueba();
  reloj.poner(momento);
  const tutor = como('tutor', 'tutor');
  const panel = () => tutor.pedir('GET', '/api/tutor/dashboard');
  const { alumno, asistencia } = await panel();
  expect(asistencia.plantel.hoy).toBeNull();
  registrarAcceso(tutor.tienda, tutor.tienda.alumnos.get(alumno.id) as Alumno, { movimiento: 'ENTRADA', metodo: 'QR' });
  expect(await panel()).toMatchObject({ sinClases, asistencia: { plantel: { hoy: { HoraEntrada: '09:05' } } } });
});

test('a mother whose child has not passed the gate reads of an absence once a class misses it, or its day is over', async () => {
  const { reloj, como } = await abrirPrueba();
  const tutor = como('tutor', 'tutor');
  const { tienda } = tutor;
  tienda.empezoVacia = true;
  const { alumno } = await tutor.pedir('GET', '/api/tutor/dashboard');
  const hijo = tienda.alumnos.get(alumno.id) as Alumno & Clase;
  reloj.poner('2026-10-13T08:40:00');
  for (const otro of tienda.alumnos.values())
    if (otro !== hijo) registrarAcceso(tienda, otro, { movimiento: 'ENTRADA', metodo: 'QR' });
  const leerA = async (hora: string) => {
    reloj.poner(`2026-10-13T${hora}:00`);
    const { asistencia, ultimosMovimientos } = await tutor.pedir('GET', '/api/tutor/dashboard');
    const { resumen } = await tutor.pedir('GET', `/api/tutor/resumen-asistencia/${alumno.id}`);
    return [asistencia.plantel.hoy?.Estado, ultimosMovimientos.length, resumen.Faltas_Mes];
  };
  const [primera] = tienda.semanaDe(hijo).filter(({ Dia_Semana }) => Dia_Semana === 'Martes') as [HorarioClase];
  const marcar = (estado: EstadoMarca) => {
    abrirPorCaptura(tienda, primera, reloj.hoy(), reloj.ahora().getTime());
    guardarMarcas(tienda, primera, reloj.hoy(), [{ alumno: hijo, estado }]);
  };
  const [nadaSeSabe, falto] = [
    [undefined, 0, 0],
    ['FALTA', 1, 1],
  ];
  expect(await leerA('09:10')).toEqual(nadaSeSabe);
  expect(await leerA('14:30')).toEqual(falto);
  reloj.poner('2026-10-13T08:54:00');
  marcar('AUSENTE');
  expect(await leerA('08:55')).toEqual(nadaSeSabe);
  reloj.poner('2026-10-13T09:10:00');
  marcar('PRESENTE');
  expect(await leerA('09:11')).toEqual(nadaSeSabe);
  expect(await leerA('09:16')).toEqual(['ASISTENCIA', 1, 0]);
  marcar('AUSENTE');
  expect(await leerA('09:17')).toEqual(falto);
});

test('a mother reads since when her child is in class, also where only a later lesson shows a code', async () => {
  const { reloj, como } = await abrirPrueba();
  const tutor = como('tutor', 'tutor');
  const { tienda } = tutor;
  tienda.empezoVacia = true;
  const { alumno } = await tutor.pedir('GET', '/api/tutor/dashboard');
  const hijo = tienda.alumnos.get(alumno.id) as Alumno & Clase;
  const [primera, segunda] = tienda.semanaDe(hijo).filter(({ Dia_Semana }) => Dia_Semana === 'Martes') as [
    HorarioClase,
    HorarioClase,
  ];
  const abrirA = (hora: string, leccion: HorarioClase) => {
    reloj.poner(`2026-10-13T${hora}:00`);
    abrirPorCaptura(tienda, leccion, reloj.hoy(), reloj.ahora().getTime());
  };
  abrirA('08:45', primera);
  guardarMarcas(tienda, primera, reloj.hoy(), [{ alumno: hijo, estado: 'PRESENTE' }]);
  abrirA('09:35', segunda);
  registrarEnClase(tienda, hijo, segunda, reloj.ahora());
  const { asistencia } = await tutor.pedir('GET', '/api/tutor/dashboard');
  expect(asistencia.plantel.hoy).toMatchObject({ Estado: 'ASISTENCIA', HoraEntrada: '08:45' });
});
