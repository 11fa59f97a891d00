import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Alumno } from '../../local-server/modelo/tipos';
import { accesoDe } from '../../local-server/tienda/asistencia/asistencia';
import { llevarPaginas, ponerEnTelefono } from './comun/apps';
import { alumnoEnClase, mostrarEnLaPuerta, pedirComo, proyectarClase } from './comun/aula';
import { leerQr } from './comun/camara';
import { leerCifra } from './comun/cifras';
import { leerCodigo } from './comun/correo';
import { abrirHerramienta, activar, cifras, descargarExcel, guardadas, TELEFONO, tarjeta } from './comun/pase-lista';
import { expect, test } from './journey';
import { entrar, loQueGuarda } from './persona';

test.use({ ahora: '2026-10-13T07:00:00' });

/** Finds the class that begins at seven and some of its students: Ana has never signed in before. */
function primeraClase(escuela: ServidorLocal) {
  const { tienda, leccion } = alumnoEnClase(escuela);
  const alumnos = tienda.alumnosDe(tienda.asignacionDe(leccion));
  const estaEnLaEscuela = (alumno: Alumno) => Boolean(accesoDe(tienda, alumno, tienda.reloj.hoy()));
  const ana = alumnos.find(({ Id_Alumnado }) => !tienda.cuentaPorId(`alumno-${Id_Alumnado}`)?.activada);
  const [beto, carla, diego, elena, fabi] = alumnos.filter((alumno) => alumno !== ana && estaEnLaEscuela(alumno));
  if (!ana || !beto || !carla || !diego || !elena || !fabi) throw new Error('the class is too small');
  tienda.conductas.set(ana.Id_Alumnado, 'sinChecar');
  return { clase: leccion.Id_Horario_Clase, alumnos, ana, beto, carla, diego, elena, fabi };
}

const botones = (page: Page, { Nombre_Completo }: Alumno) => page.getByRole('group', { name: Nombre_Completo });
const marcar = (page: Page, alumno: Alumno, marca: string) =>
  botones(page, alumno).getByRole('button', { name: marca, exact: true }).click();
const tieneMarca = (page: Page, alumno: Alumno, marca: string) =>
  expect(botones(page, alumno).getByRole('button', { name: marca, exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  );

/** Reads names and marks from the list, from top to bottom. */
const lista = (page: Page) =>
  page.locator('.alumno-row').evaluateAll((filas: HTMLElement[]) =>
    filas.map((fila) => ({
      nombre: fila.dataset.nombre,
      marca: fila.querySelector<HTMLElement>('[aria-pressed=true]')?.dataset.estado,
    })),
  );

async function salir(page: Page) {
  await page.getByTitle('Opciones de cuenta y sistema').click();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
}

test('a school day, from the first sign-in to the last sign-out', async ({
  abrirPortal,
  entrarComo,
  escuela,
  ponerLlaves,
  pasarMinutos,
  mostrarALaCamara,
}) => {
  test.slow();
  if (!process.env.UN_NOMBRE) escuela.escritura.conUnNombre(); // another name each time
  const { alumnos, ana, beto, carla, diego, elena, fabi } = primeraClase(escuela);
  const deAna = await abrirPortal('alumno', TELEFONO);
  const credencialDeAna = deAna.locator('#qrcode canvas');
  const telefono = await abrirPortal('profesor', { ...TELEFONO, permissions: ['camera'] });
  const computadora = await entrarComo('docente');

  await test.step('07:00 Ana signs in for the first time, with her CURP, and activates her account', async () => {
    await deAna.goto('/alumnos/login.html');
    await deAna.getByLabel('Correo, teléfono o CURP').fill(ana.CURP);
    await deAna.getByLabel('CURP o contraseña').fill(ana.CURP);
    await deAna.getByRole('button', { name: 'Ingresar al portal' }).click();
    await deAna.getByLabel('Correo electrónico personal').fill('ana@correo.mx');
    await deAna.getByLabel('Teléfono celular del alumno').fill('5512345678');
    await deAna.getByRole('button', { name: 'Continuar', exact: true }).click();
    const codigo = deAna.getByLabel('Ingresa el código de 6 dígitos');
    await expect(codigo).toBeVisible();
    await codigo.fill(await leerCodigo(escuela));
    await deAna.getByRole('button', { name: 'Entrar a mi portal' }).click();
    await deAna.waitForURL('**/alumnos/*.html');
  });

  await pasarMinutos(5);
  await test.step('07:05 her credential opens with a passkey, and the gate lets her in', async () => {
    await ponerLlaves(deAna);
    await deAna.goto('/alumnos/credencial-qr.html');
    await deAna.getByRole('button', { name: 'Vincular llave ahora' }).click();
    await expect(credencialDeAna).toBeVisible();
    expect(await mostrarEnLaPuerta(escuela, await leerQr(credencialDeAna))).toMatchObject({ movimiento: 'ENTRADA' });
  });

  await pasarMinutos(5);
  const aparato = await ponerEnTelefono(telefono);
  await test.step("07:10 the teacher signs in on a phone, its network drops, and the day's classes are there", async () => {
    await llevarPaginas(telefono);
    await telefono.goto('/index.html');
    await entrar(telefono, 'docente', escuela.clave);
    await telefono.waitForURL('**/profesor/dashboard.html');
    await pasarMinutos(3 / 60);
    await telefono.waitForFunction(() => localStorage.getItem('tesmor_offline_package_ts'));

    await telefono.context().setOffline(true);
    await telefono.goto('/profesor/pase-lista.html');
    await tarjeta(telefono, '07:00').click();
    await expect(telefono.locator('.alumno-row')).toHaveCount(alumnos.length);
  });

  await pasarMinutos(2);
  await test.step("07:12 the class is opened on the classroom's computer, and goes on on the phone", async () => {
    await computadora.goto('/profesor/pase-lista.html');
    await tarjeta(computadora, '07:00').click();
    await activar(computadora);
    await expect(telefono.getByText('Sesión activa (Modo offline)')).toBeVisible();
    const registro = { qrData: proyectarClase(escuela), tipoMovimiento: 'ENTRADA', deviceId: 'DEV_FABI' };
    await pedirComo(escuela, fabi.CURP, '/api/asistencia-movil/check-in-web', registro);
  });

  await test.step('Carla is heard by Bluetooth, Diego taps by NFC', async () => {
    const [deCarla, deDiego] = await Promise.all([carla, diego].map(({ CURP }) => entrarComo(CURP, TELEFONO)));
    if (!deCarla || !deDiego) throw new Error('somebody is missing');
    const [suyoC, suyoD] = [await ponerEnTelefono(deCarla), await ponerEnTelefono(deDiego)];
    await Promise.all([deCarla, deDiego].map((page) => page.goto('/alumnos/credencial-qr.html')));
    await expect.poll(suyoC.baliza).toBeDefined();
    await expect.poll(suyoD.credencial).toBeDefined();

    await abrirHerramienta(telefono, 'Radar BLE');
    await telefono.getByRole('button', { name: 'Receptor NFC', exact: true }).click();
    await telefono.keyboard.press('Escape');
    await aparato.oirBaliza({ ...suyoC.baliza(), rssi: -50 });
    await aparato.acercarTarjeta(suyoD.credencial() ?? {});
    await tieneMarca(telefono, carla, 'Presente');
    await tieneMarca(telefono, diego, 'Presente');
  });

  await test.step('Ana shows her credential to the camera', async () => {
    mostrarALaCamara(await leerQr(credencialDeAna));
    await abrirHerramienta(telefono, 'Escanear credenciales');
    await expect(telefono.getByText(`${ana.Nombre_Completo} marcado PRESENTE`)).toBeVisible();
    await telefono.keyboard.press('Escape');
  });

  await test.step('the rest are marked by hand: Beto and Elena are not there', async () => {
    await telefono.getByRole('button', { name: 'Todos presentes' }).click();
    await marcar(telefono, beto, 'Falta');
    await marcar(telefono, elena, 'Falta');
    await pasarMinutos(2 / 60);
    await expect(telefono.getByText('Guardado local', { exact: true })).toBeVisible();
    expect(await cifras(telefono)).toEqual([String(alumnos.length - 2), '2', '0', '0']);
  });

  await pasarMinutos(8);
  await test.step('07:20 Diego leaves on a pass and comes back', async () => {
    await botones(telefono, diego).getByRole('button', { name: 'Salida temporal al baño' }).click();
    await telefono.getByRole('button', { name: 'Sanitario' }).click();
    await pasarMinutos(5);
    await telefono.getByRole('button', { name: 'Reingreso', exact: true }).click();
    await tieneMarca(telefono, diego, 'Presente');
  });

  await test.step('07:25 Beto comes late and scans the projected code', async () => {
    const deBeto = await entrarComo(beto.CURP, TELEFONO);
    await deBeto.goto('/alumnos/escaner.html');
    await abrirHerramienta(computadora, 'Proyectar QR');
    const proyectado = computadora.locator('#qrcode-proyector-aula canvas');
    await expect(proyectado).toBeVisible();
    mostrarALaCamara(await leerQr(proyectado));
    await deBeto.getByRole('button', { name: 'Registrar entrada' }).click();
    await expect(deBeto.getByText('Entrada registrada (A TIEMPO)')).toBeVisible(); // nobody knows yet since when the others are there
    await computadora.keyboard.press('Escape');
  });

  await pasarMinutos(15);
  await test.step('07:40 the network returns: everything reaches the server once, in order, and all see the same', async () => {
    expect(guardadas(escuela)).toEqual([]);
    await telefono.context().setOffline(false);
    await expect(telefono.getByText('Sincronización completa')).toBeVisible();
    const momentos = guardadas(escuela).map(({ cuerpo }) => Reflect.get(cuerpo as object, 'timestamp_captura'));
    expect(momentos.length).toBeGreaterThan(1);
    expect(momentos).toEqual([...new Set(momentos)].sort());

    // The school refuses Beto's absence: he has scanned the code since.
    const aviso = telefono.getByRole('dialog', { name: 'Registros no aceptados' });
    await expect(aviso).toContainText(`${beto.Nombre_Completo}, Presente`);
    await aviso.getByRole('button', { name: 'Entendido' }).click();
    await tieneMarca(telefono, beto, 'Presente');
    await marcar(telefono, beto, 'Retardo');
    await expect(telefono.getByText('Guardado', { exact: true })).toBeVisible();
    for (const page of [telefono, computadora]) await page.getByRole('button', { name: 'Recargar' }).click();
    await tieneMarca(computadora, elena, 'Falta');
    expect(await cifras(computadora)).toEqual([String(alumnos.length - 2), '1', '1', '0']);
    const enEscuela = await lista(computadora);
    await expect.poll(() => lista(telefono)).toEqual(enEscuela);
  });

  await pasarMinutos(10);
  await test.step('07:50 the class closes, and the head of teachers hears that Elena came to school only', async () => {
    const jefatura = await entrarComo('jefatura');
    await jefatura.goto('/admin/dashboard.html');
    const avisos = jefatura.locator('#notification-badge');
    await expect(avisos).toBeVisible();
    const antes = await leerCifra(avisos);
    await telefono.getByRole('button', { name: 'Cerrar clase' }).click();
    await telefono.getByRole('button', { name: 'Sí, finalizar clase' }).click();
    await expect(telefono.getByRole('dialog')).toContainText('Inasistencias:1');
    await telefono.getByRole('button', { name: 'Aceptar' }).click();
    await expect(avisos).toHaveText(String(antes + 1));
  });

  await test.step('the exported sheet has the names, marks and totals of the screen', async () => {
    const { filas } = await descargarExcel(computadora);
    const exportados = filas.slice(6, 6 + alumnos.length).map(([, , nombre, marca]) => ({ nombre, marca }));
    expect(exportados).toEqual(await lista(computadora));
    const [presentes, ausentes, retardos, sinMarcar] = (await cifras(computadora)).map(Number);
    expect(filas.at(-1)).toEqual([presentes, ausentes, retardos, 0, sinMarcar, alumnos.length]);
  });

  await pasarMinutos(1);
  await test.step('who signs out leaves nothing of anybody on the device', async () => {
    const sale = async (docente: Page) => {
      await salir(docente);
      await docente.getByRole('button', { name: 'Confirmar' }).click();
    };
    await Promise.all([sale(telefono), sale(computadora), salir(deAna)]);
    const { tienda, cuenta } = escuela.escuelas.cuenta('docente');
    const gente = [cuenta.persona, ...tienda.alumnos.values()].flatMap((persona) => Object.values(persona));
    const datos = gente.filter((dato) => typeof dato === 'string' && dato.length > 7);
    for (const page of [telefono, computadora, deAna]) {
      await page.waitForURL('**/index.html?mode=*');
      const guardado = await loQueGuarda(page);
      expect(datos.filter((dato) => guardado.includes(dato))).toEqual([]);
    }
  });
});
