/*
 * Replays days on which the office corrects itself, and checks what remains in the attendance
 * list, in the guardian's notices and in the hour of entry. Each case opens a server of its own
 * and plays steps such as `08:44 asistio` in turn: a step moves the clock, lets the schools catch
 * up and then does its deed. Most deeds are requests made as staff, while `clase` and `codigo`
 * write straight to the store that they all share.
 */
import { expect, test } from 'vitest';
import type { Alumno } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { accesoDe } from './asistencia';
import { guardarMarcas } from './clases';
import { registrarEnClase } from './registros';

const MARTES = '2026-10-13';
const PLANTEL = '/api/asistencia-plantel';

/** Opens a Tuesday on which a student passes the gate only when he is told to. School is from 8:40 to 14:30, with ten minutes' tolerance. */
async function abrirMartes() {
  const servidor = await abrirPrueba();
  const { tienda, cuenta } = servidor.como('alumno', 'alumno');
  const alumno = cuenta.persona as Alumno;
  const deAntes = new Set(tienda.avisos);
  const pedir = (metodo: 'GET' | 'POST' | 'DELETE', direccion: string, cuerpo?: object) =>
    servidor.como('admin', 'personal').pedir(metodo, direccion, cuerpo);

  async function enLaLista() {
    const filtros = `fechaInicio=${MARTES}&fechaFin=${MARTES}&busqueda=${alumno.Nro_de_Control}`;
    const { data } = await pedir('GET', `${PLANTEL}/gestionar?${filtros}`);
    return data[0] ?? expect.fail('the list lacks him');
  }
  // Day and id come from the list, not from the clock: on `+09:00 asistio` the correction still
  // goes to Tuesday.
  async function marcar(como: string) {
    const { Id_Alumnado: idAlumno, Fech_Asis: fecha } = await enLaLista();
    return pedir('POST', `${PLANTEL}/${como}`, { idAlumno, fecha });
  }
  const delDia = tienda.semanaDe(alumno).filter(({ Dia_Semana }) => Dia_Semana === 'Martes');
  const [primera = expect.fail(), segunda = expect.fail()] = delDia;
  // `clase`, `codigo` and `nada` give nothing back, so `hacer` has no reply to check. `nada`
  // leaves everything to the passing of time.
  const hechos = {
    asistio: () => marcar('marcar-manual'),
    noAsistio: () => marcar('quitar-asistencia'),
    falto: () => marcar('marcar-falta'),
    eliminar: async () => pedir('DELETE', `${PLANTEL}/${(await enLaLista()).Id_Asistencia}`),
    credencial: () => pedir('POST', '/api/qr/validar-credencial-alumno', { qrData: alumno.Nro_de_Control }),
    corte: () => pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {}),
    robot: () => pedir('POST', '/api/robot-faltas/run', { procesarPlantel: true, enviarNotificaciones: true }),
    clase: () => guardarMarcas(tienda, primera, MARTES, [{ alumno, estado: 'PRESENTE' }]),
    codigo: () => void registrarEnClase(tienda, alumno, segunda, servidor.reloj.ahora()),
    suspension: () =>
      pedir('POST', '/api/calendario-escolar/eventos', {
        Id_Ciclo: tienda.cicloActivo()?.Id_Ciclo,
        Titulo: 'Sin agua',
        Tipo_Evento: 'SUSPENSION',
        Fecha_Inicio: MARTES,
        Alcance: 'TODOS',
      }),
    nada: () => undefined,
  };
  return {
    enLaLista,
    /** Does something at an hour, as `08:44 asistio`, or on the next day, as `+09:00 asistio`. */
    async hacer(paso: string) {
      const [, manana, hora, hecho] = /^(\+?)(\S+) (\w+)$/.exec(paso) ?? [];
      servidor.reloj.poner(`${manana ? '2026-10-14' : MARTES}T${hora}:00`);
      // Comes after the clock and before the deed, so that what was due by this hour has happened
      // when somebody acts.
      servidor.escuelas.ponerAlDia();
      const respuesta = await hechos[hecho as keyof typeof hechos]();
      if (respuesta) expect(respuesta, paso).toMatchObject({ success: true });
    },
    entrada: () => accesoDe(tienda, alumno, MARTES)?.Hora_ingreso,
    /** What his mother has read since, the first notice first. */
    leido: () =>
      tienda.avisos
        .filter((uno) => !deAntes.has(uno) && uno.portal === 'tutor' && uno.Id_Alumnado === alumno.Id_Alumnado)
        .map(({ Mensaje }) => Mensaje)
        .reverse(),
  };
}

const FALTA = /no tiene registro de entrada hoy/;

// Tolerance ends at 08:50, and the slip of 08:44 is itself no news for his mother. In the last
// case she hears that he is missing at 09:05, there after all at 09:10 and missing again at 09:11;
// the robot of 09:35 adds nothing.
test.each([
  ['is on his bus', ['08:44 asistio', '08:45 noAsistio', '08:48 credencial'], [/entrada al plantel a las 08:48/]],
  ['comes before it is put right', ['08:44 asistio', '08:46 credencial'], [/entrada al plantel a las 08:46/]],
  ['is missing when the office makes its cut', ['08:44 asistio', '08:45 noAsistio', '09:05 corte'], [FALTA]],
  ['is missing when the robot runs', ['08:44 asistio', '08:45 noAsistio', '09:05 robot', '09:35 robot'], [FALTA]],
  [
    'is put down as missing before the robot runs',
    ['08:44 asistio', '09:05 falto', '09:35 robot', '10:35 robot'],
    [FALTA],
  ],
  ['was left out of the cut by it', ['08:44 asistio', '09:05 corte', '09:06 noAsistio', '09:10 nada'], [FALTA]],
  [
    'was left out of a cut before the first rolls',
    ['08:44 asistio', '08:52 corte', '08:53 noAsistio', '09:01 nada'],
    [FALTA],
  ],
  ['is missing, where it is deleted', ['08:44 asistio', '08:45 eliminar', '09:05 corte', '09:35 robot'], [FALTA]],
  [
    'is missing, as his mother had heard before',
    ['09:05 corte', '09:10 asistio', '09:11 eliminar', '09:35 robot'],
    [FALTA, /sí asistió/, FALTA],
  ],
])('a slip at the desk tells a mother only what is so, once: her son %s', async (_, pasos, oye) => {
  const { hacer, leido } = await abrirMartes();
  for (const paso of pasos) await hacer(paso);
  // Compares the whole list, so a repeated notice or another order fails as well.
  expect(leido()).toEqual(oye.map((una) => expect.stringMatching(una)));
});

// At 12:00 `quitarAsistencia` deletes the office's own word, but the mark of 08:50 still has him
// as there. So it doesn't stop at that and writes a FALTA, which outweighs the class.
test('whom the office no longer has as there is missing, though a teacher has marked everybody', async () => {
  const { hacer, enLaLista } = await abrirMartes();
  for (const paso of ['08:44 asistio', '08:50 clase', '12:00 noAsistio']) await hacer(paso);
  expect(await enLaLista()).toMatchObject({ Edo_de_asistencia: 'FALTA' });
});

// In the first case the office had him as missing at 08:44, so `quitarAsistencia` writes FALTA at
// once, though tolerance still runs at 08:46. In the second no step says FALTA: it has to follow
// from his lessons.
test.each([
  ['the office had found missing, once it takes back a slip', ['08:44 falto', '08:45 asistio', '08:46 noAsistio']],
  [
    'his classes miss, once the office deletes that a friend has shown his credential',
    ['08:30 credencial', '09:20 eliminar', '10:25 nada'],
  ],
])('a student is missing whom %s', async (_, pasos) => {
  const { hacer, enLaLista } = await abrirMartes();
  for (const paso of pasos) await hacer(paso);
  expect(await enLaLista()).toMatchObject({ Edo_de_asistencia: 'FALTA' });
});

// Only a class has seen him, yet the credential at 11:15 has to count as leaving: there is one
// notice, and none of an entry.
test('who shows his credential once school is called off goes home, though the gate had missed him', async () => {
  const { hacer, leido, enLaLista } = await abrirMartes();
  for (const paso of ['08:50 clase', '11:00 suspension', '11:15 credencial']) await hacer(paso);
  expect(leido()).toEqual([expect.stringMatching(/salida del plantel a las 11:15/)]);
  expect(await enLaLista()).toMatchObject({ Edo_de_asistencia: 'ASISTENCIA', Hora_salida: '11:15' });
});

// The last value is the hour of leaving, null for who hasn't left. At 11:00 the credential must
// let him out, though he never showed it to come in.
test.each([
  ['has him, though the office deletes that he was missing', ['08:49 falto', '09:35 codigo', '10:00 eliminar'], null],
  [
    'had him lets him go home once the office has seen him',
    ['09:35 codigo', '10:00 asistio', '11:00 credencial'],
    '11:00',
  ],
])('a class that has read his code %s', async (_, pasos, salida) => {
  const { hacer, enLaLista } = await abrirMartes();
  for (const paso of pasos) await hacer(paso);
  expect(await enLaLista()).toMatchObject({ Edo_de_asistencia: 'ASISTENCIA', Hora_salida: salida });
});

// `llegadaSupuesta` takes the beginning of the first lesson that had him, 08:40 for the mark of
// 08:50. Without one it takes the present hour, 09:20, or the school's beginning once his day has
// ended, as after the suspension. The gate's own 08:30 outlasts the FALTA of 09:00.
test.each([
  ['comes late, as he comes', ['09:20 asistio'], '09:20'],
  ['is in, after taking him for somebody else', ['08:30 credencial', '09:00 falto', '09:04 asistio'], '08:30'],
  ['was in class, when he complains at noon', ['08:50 clase', '12:00 asistio'], '08:40'],
  ['was there, when the day is over', ['08:50 clase', '15:00 asistio'], '08:40'],
  ['was there, on the next day', ['08:50 clase', '+09:00 asistio'], '08:40'],
  ['was there until school was called off', ['11:00 suspension', '11:30 asistio'], '08:40'],
])('the office puts a student down who %s: he has the hour at which he came', async (_, pasos, entrada) => {
  const dia = await abrirMartes();
  for (const paso of pasos) await dia.hacer(paso);
  expect(dia.entrada()).toBe(entrada);
});
