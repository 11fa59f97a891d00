import { expect, test } from 'vitest';
import type { Alumno } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { registrarAcceso } from '../../tienda/asistencia/accesos';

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

test('a mother whose child may sit in class without a credential reads of no absence before the first rolls are there', async () => {
  const { reloj, como } = await abrirPrueba();
  const tutor = como('tutor', 'tutor');
  const { tienda } = tutor;
  tienda.empezoVacia = true;
  const { alumno } = await tutor.pedir('GET', '/api/tutor/dashboard');
  const hijo = tienda.alumnos.get(alumno.id) as Alumno;
  reloj.poner('2026-10-13T08:40:00');
  for (const otro of tienda.alumnos.values())
    if (otro !== hijo) registrarAcceso(tienda, otro, { movimiento: 'ENTRADA', metodo: 'QR' });
  const leerA = async (hora: string) => {
    reloj.poner(`2026-10-13T${hora}:00`);
    const { asistencia, ultimosMovimientos } = await tutor.pedir('GET', '/api/tutor/dashboard');
    const { resumen } = await tutor.pedir('GET', `/api/tutor/resumen-asistencia/${alumno.id}`);
    return [asistencia.plantel.hoy?.Estado, ultimosMovimientos.length, resumen.Faltas_Mes];
  };
  expect(await leerA('08:55')).toEqual([undefined, 0, 0]);
  expect(await leerA('09:00')).toEqual(['FALTA', 1, 1]);
});
