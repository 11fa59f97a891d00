import { activarClase, guardarMarcas } from '../../local-server/tienda/asistencia/clases';
import { ponerEnTelefono } from './comun/apps';
import { alumnoEnClase } from './comun/aula';
import { expect, test } from './journey';

test("the student's phone calls until the teacher's list has the student", async ({ entrarComo, escuela }) => {
  const { tienda, leccion, persona } = alumnoEnClase(escuela);
  activarClase(tienda, leccion);
  const page = await entrarComo('alumno');
  const telefono = await ponerEnTelefono(page);
  await page.goto('/alumnos/configuracion.html');
  await page.addScriptTag({ url: '/js/alumno/tesmor-device-attendance-guard.js' });
  await page.addScriptTag({ url: '/js/alumno/tesmor-student-attendance.js' });

  const sucesos: string[] = [];
  await page.exposeFunction('anotar', (suceso: string) => sucesos.push(suceso));
  const { Id_Horario_Clase } = leccion;
  const { Nro_de_Control, Id_Alumnado } = persona;
  const inicio = await page.evaluate(
    ([Id_Horario_Clase, nroControl, id]) => {
      const anotar = (suceso: unknown) => Reflect.get(window, 'anotar')(suceso);
      const motor = window.TesmorStudentAttendance;
      motor?.on('statusChange', ({ status }) => anotar(status));
      motor?.on('confirmed', ({ estado, hora }) => anotar(`${estado} ${hora}`));
      return motor?.startBlePresence({ Id_Horario_Clase }, { nroControl, id });
    },
    [Id_Horario_Clase, Nro_de_Control, Id_Alumnado] as const,
  );
  expect(inicio).toMatchObject({ success: true, beaconName: `TQ_${Nro_de_Control}` });
  expect(
    telefono.llamadas.findLast(({ operacion }) => operacion === 'BluetoothLe.startAdvertising')?.datos,
  ).toMatchObject({
    name: `TQ_${Nro_de_Control}`,
  });
  await expect.poll(() => tienda.avisos.some(({ Titulo }) => /aula|alumnos/i.test(Titulo))).toBe(true);

  guardarMarcas(tienda, leccion, tienda.reloj.hoy(), [{ alumno: persona, estado: 'PRESENTE' }]);
  await page.clock.fastForward(1800);
  await expect.poll(() => sucesos).toEqual(['broadcasting', expect.stringMatching(/^(PRESENTE|ASISTENCIA) 10:20$/)]);
  await page.clock.fastForward(2000);
  await expect.poll(() => sucesos.slice(2)).toEqual(['stopped']);
  expect(telefono.llamadas.at(-1)?.operacion).toBe('BluetoothLe.stopAdvertising');
});
