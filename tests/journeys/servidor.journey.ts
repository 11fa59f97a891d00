import { nombreDe } from '../../local-server/acceso/sesiones';
import { ponerEnTelefono } from './comun/apps';
import { expect, test } from './journey';

const pedirUsuario = () => fetch('/api/user').then(async (respuesta) => (await respuesta.json()).user?.Nombre_Completo);

test('everybody works side by side, each as who they are', async ({ entrarComo, escuela }) => {
  for (const [usuario, pagina] of [
    ['docente', '/profesor/dashboard.html'],
    ['alumno', '/alumnos/dashboard.html'],
  ] as const) {
    const page = await entrarComo(usuario);
    await page.goto(pagina);
    expect(await page.evaluate(pedirUsuario)).toBe(nombreDe(escuela.escuelas.cuenta(usuario).cuenta));
  }
});

test('the phone app is answered by a host other than that of its pages', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('alumno');
  await ponerEnTelefono(page);
  await page.goto('/alumnos/dashboard.html');
  const respuesta = page.waitForResponse((una) => una.url() === `${escuela.origenCentral}/api/user`);
  expect(await page.evaluate(pedirUsuario)).toBeTruthy();
  expect((await respuesta).request().headers()).toHaveProperty('x-tenant-id', 'orvic318');
});

test('a browser full of event streams can still ask for something', async ({ entrarComo }) => {
  const page = await entrarComo('tutor');
  await page.goto('/tutor/dashboard.html');
  const [abiertos, oido] = await page.evaluate(async () => {
    const abrir = () =>
      new Promise<EventSource | undefined>((decidir) => {
        const canal = new EventSource('/api/v1/events/stream');
        canal.onopen = () => decidir(canal);
        canal.onerror = () => decidir(undefined);
      });
    const canales: EventSource[] = [];
    for (let vez = 0; vez < 7; vez++) {
      const canal = await abrir();
      if (canal) canales.push(canal);
    }
    const noticia = new Promise<string>((oir) => canales[0]?.addEventListener('prueba', ({ data }) => oir(data)));
    await fetch('/__prueba/evento', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ nombre: 'prueba', datos: { vale: 1 } }),
    });
    return [canales.length, await noticia] as const;
  });
  expect(abiertos).toBeLessThan(5);
  expect(oido).toBe('{"vale":1}');
});

test('pages that were left on a slow line before they heard anything leave the next one its events', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('tutor');
  let llegar = () => {};
  const hasta = new Promise<void>((listo) => {
    llegar = listo;
  });
  escuela.fallar({ metodo: 'GET', ruta: '/api/v1/events/stream', hasta, veces: 4 });
  for (let vez = 0; vez < 4; vez++)
    await Promise.all([page.waitForRequest('**/events/stream'), page.goto('/tutor/dashboard.html')]);
  await page.goto('/manifest.json');
  llegar();
  const seOye = () =>
    new Promise((decidir) => {
      const canal = new EventSource('/api/v1/events/stream');
      canal.onopen = () => decidir(true);
      canal.onerror = () => decidir(false);
    });
  expect(await page.evaluate(seOye)).toBe(true);
});

for (const [usuario, pagina] of [
  ['admin', '/admin/dashboard.html'],
  ['docente', '/profesor/dashboard.html'],
] as const)
  test(`names full of markup are text to ${usuario}`, async ({ entrarComo, escuela }) => {
    const { cuenta } = escuela.escuelas.cuenta(usuario, 'marcas');
    const page = await entrarComo(usuario, { escuela: 'marcas' });
    await page.goto(pagina);
    await expect(page.locator('#user-fullname')).toHaveText(nombreDe(cuenta));
    expect(await page.evaluate(() => '__marcado' in window)).toBe(false);
  });

test.fail('an error that nobody catches fails the journey, also from a timer', async ({ entrarComo, fallos }) => {
  const page = await entrarComo('docente');
  await page.goto('/profesor/dashboard.html');
  await page.evaluate(() => {
    setTimeout(() => {
      throw new Error('nadie me atrapa');
    });
  });
  await expect.poll(() => fallos.length).toBe(1);
});
