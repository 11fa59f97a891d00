/*
 * Runs the fingerprint routes on a test server, writing under the student's `Id_Alumnado` and
 * reading under his `Nro_de_Control`, so the last check passes just when both keys lead to one
 * record.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

test('a student has two fingerprints, whichever of his keys names him', async () => {
  const servidor = await abrirPrueba();
  const control = servidor.como('control', 'personal');
  const [alumno] = control.tienda.alumnos.values();
  const registrar = (numeroHuella: number, huella = 'QUJD', quien = control) =>
    quien.pedir('POST', '/api/biometria/registrar-huella', {
      idAlumnado: String(alumno?.Id_Alumnado),
      numeroHuella,
      huella,
    });
  const { data } = await control.pedir('GET', `/api/alumnos/${alumno?.Nro_de_Control}`);
  expect(data).toMatchObject({ Id_Alumnado: alumno?.Id_Alumnado, Nombre_Completo: alumno?.Nombre_Completo });
  // `QUJD` is base64 for the three bytes `ABC`, hence `bytes: 3`.
  expect(await registrar(2)).toMatchObject({ success: true, data: { bytes: 3 } });
  // Neither of these calls, nor the 403 below, may leave a print behind: finger 1 must still be
  // missing at the end.
  expect([(await registrar(3)).estado, (await registrar(1, '{"x":1}')).estado]).toEqual([400, 400]);
  expect((await registrar(1, 'QUJD', servidor.como('jefatura', 'personal'))).estado).toBe(403);
  const estado = await control.pedir('GET', `/api/biometria/estado/${alumno?.Nro_de_Control}`);
  expect(estado.data).toEqual({ tieneHuella1: false, tieneHuella2: true });
});
