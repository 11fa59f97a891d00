/*
 * Puts a teacher's dashboard into the phone harness, feeds it one student's beacon through a
 * simulated clock, and collects what the radar's callbacks report in a list kept on the test's
 * side.
 */
import { ponerEnTelefono } from './comun/apps';
import { expect, test } from './journey';

test("a teacher's phone hears who is in the room, and never sends away whom it did not hear", async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente');
  const telefono = await ponerEnTelefono(page);
  await page.goto('/profesor/dashboard.html');
  await page.addScriptTag({ url: '/js/profesor/tesmor-ble-attendance.js' });
  // The exposed function carries each callback from the page into this array, so the final
  // comparison sees the order too.
  const told: string[] = [];
  await page.exposeFunction('contar', (what: string) => told.push(what));
  await page.evaluate(async () => {
    const radar = window.TesmorBLE;
    const contar: (what: string) => void = Reflect.get(window, 'contar');
    radar?.onStudentDetected(({ nombre }) => contar(`llega ${nombre}`));
    radar?.onStudentLeftClassroom(({ nombre }) => contar(`sale ${nombre}`));
    radar?.setClassContext(1, [
      { Id_Alumnado: 7, Nombre_Completo: 'Ana', Nro_de_Control: '23314' },
      { Id_Alumnado: 8, Nombre_Completo: 'Beto', Nro_de_Control: '23315', Estado_Asistencia: 'PRESENTE' },
    ]);
    await radar?.startRadar();
  });

  // Ana is heard four times, yet the exact list allows one arrival and one departure. Beto is
  // already PRESENTE but never heard, so a "sale Beto" would fail it.
  for (let minute = 0; minute < 4; minute++) {
    await telefono.oirBaliza({ name: 'TQ_23314', rssi: -50 });
    await page.clock.runFor(60_000);
  }
  await expect.poll(() => told).toEqual(['llega Ana', 'sale Ana']);
});
