// People whose browsers do what others don't. What old ones lack, all journeys lack: see `envejecer` in persona.ts.
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { outputFolder } from '../../build/output-folder.mjs';
import { avisarTutores } from '../../local-server/tienda/avisos/avisos';
import { alumnoEnClase, mostrarCredencial, mostrarEnLaPuerta, proyectarClase } from './comun/aula';
import { abrirClase, activar, cifras, fila, marcar, TELEFONO } from './comun/pase-lista';
import { traducirSiempre } from './comun/traductor';
import { expect, test } from './journey';
import { entrar } from './persona';

test.describe('in a browser that translates every page', () => {
  test('a family reads that its child has come, and the new notice in its place', async ({ entrarComo, escuela }) => {
    const { tienda, persona } = alumnoEnClase(escuela);
    const page = await entrarComo('tutor');
    await traducirSiempre(page.context());
    await page.goto(`/tutor/dashboard.html?idAlumnado=${persona.Id_Alumnado}`);
    const hoy = page.locator('#today-section');
    await expect(hoy).toContainText('FALTA');
    // The page's last request: from now on it hears who comes.
    await expect.poll(() => escuela.peticiones.some(({ camino }) => camino === '/api/user')).toBe(true);
    await mostrarEnLaPuerta(escuela, mostrarCredencial(escuela, persona));
    await expect(hoy).toContainText('Entrada: 10:20');

    await page.goto('/tutor/notificaciones.html');
    const primero = page.locator('#notificaciones-container article').first();
    await expect(primero).toContainText('Entrada con retardo');
    avisarTutores(tienda, persona.Id_Alumnado, {
      Tipo: 'COBRANZA_AVISO_PAGO',
      Titulo: 'Recibo de octubre',
      Mensaje: 'Del plantel',
    });
    await expect(primero).toContainText('Recibo de octubre');
    await primero.getByRole('button', { name: 'Marcar leída' }).click();
    await expect(primero).toContainText('Leída');
  });

  test("a student's marks stand beside the classes that they belong to", async ({ entrarComo }) => {
    const incidencias = async (page: Page) => {
      await page.goto('/alumnos/dashboard.html');
      const lista = page.locator('#lista-historial');
      await expect(lista).toContainText('Puntual');
      await page.getByRole('button', { name: 'Faltas / retardos' }).click();
      await expect(lista).not.toContainText('Puntual');
      return lista.innerText();
    };
    const sinTraducir = await incidencias(await entrarComo('alumno'));
    const page = await entrarComo('alumno');
    await traducirSiempre(page.context());
    expect(await incidencias(page)).toBe(sinTraducir);
  });

  test('a teacher reads how the roll stands, and that it is saved', async ({ entrarComo }) => {
    const page = await entrarComo('docente', TELEFONO);
    await traducirSiempre(page.context());
    await abrirClase(page);
    await activar(page);
    await page.getByRole('button', { name: 'Todos presentes' }).click();
    await marcar(page, 3, 'Falta');
    await expect(page.getByText('Guardado', { exact: true })).toBeVisible();
    expect(await cifras(page)).toEqual(['27', '1', '0', '0']);
  });

  test('Velmar goes on, untranslated', async ({ entrarComo }) => {
    const page = await entrarComo('velmar');
    await traducirSiempre(page.context());
    await page.goto('/velmar/');
    await page.getByRole('button', { name: 'Periodo siguiente' }).click();
    await expect(page.getByRole('heading', { level: 1 })).toHaveText('Noviembre 2026');
  });

  test('whatever lit draws anew reads as if it were drawn for the first time', async ({ page }) => {
    await traducirSiempre(page.context());
    await page.goto('/alumnos/login.html');
    const { otraVez, porPrimeraVez } = await page.evaluate(async () => {
      const { html, nothing, render } = (window.kits as { 'lit-html': typeof import('lit-html') })['lit-html'];
      const dibujar = (lugar: HTMLElement, nombre: string, faltas: number, clases: string[]) => {
        const contenido = html`
          <p title=${nombre}>Hoy ${nombre} tiene ${faltas ? html`<b>${faltas}</b>` : nothing} faltas${nombre && `, ${nombre}`}.</p>
          <ul>${clases.map((clase) => html`<li>${clase} ${faltas > 1 ? 'sin' : ''} con ella</li>`)}</ul>`;
        render(contenido, lugar);
        return `${lugar.textContent} ${lugar.querySelector('p')?.title}`;
      };
      const lugar = document.body.appendChild(document.createElement('div'));
      const [otraVez, porPrimeraVez]: string[][] = [[], []];
      for (const [nombre, faltas, clases] of [
        ['Ana', 0, ['Inglés', 'Física']],
        ['Luis', 2, ['Arte']],
        ['', 0, ['Arte', 'Inglés', 'Física']],
        ['Eva', 1, []],
      ] as [string, number, string[]][]) {
        otraVez?.push(dibujar(lugar, nombre, faltas, clases));
        porPrimeraVez?.push(dibujar(document.createElement('div'), nombre, faltas, clases));
        await new Promise((listo) => setTimeout(listo)); // meanwhile the browser translates what is new
      }
      return { otraVez, porPrimeraVez };
    });
    expect(otraVez).toEqual(porPrimeraVez);
  });
});

test('after a holiday, in which Safari has emptied what pages store, a student checks in on his own phone', async ({
  entrarComo,
  escuela,
  mostrarALaCamara,
}) => {
  const page = await entrarComo('alumno', TELEFONO);
  const registrar = async (dicho: string) => {
    await page.goto('/alumnos/escaner.html');
    await page.getByRole('button', { name: 'Registrar entrada' }).click();
    await expect(page.locator('#result-screen')).toContainText(dicho);
  };
  mostrarALaCamara('otra cosa');
  await registrar('El código QR expiró o no pertenece a tu plantel.');
  await page.evaluate(() => localStorage.clear());
  mostrarALaCamara(proyectarClase(escuela));
  await registrar('Entrada registrada');
});

test('a teacher sees the next grade in Safari, too, which does not scroll to what gets the focus', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente');
  await page.addInitScript(() => {
    const { focus } = HTMLElement.prototype;
    HTMLElement.prototype.focus = function () {
      focus.call(this, { preventScroll: true });
    };
  });
  await page.goto('/profesor/captura-calificaciones.html');
  const notas = page.locator('.campo-nota');
  await notas.first().click();
  for (let van = 0; van < 15; van++) await page.keyboard.press('Enter');
  await expect(notas.nth(15)).toBeFocused();
  await expect(notas.nth(15)).toBeInViewport({ ratio: 1 });
});

test('an iPhone is offered no full screen, which it gives to no page', async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO);
  await page.addInitScript(() => Reflect.deleteProperty(Document.prototype, 'fullscreenEnabled'));
  await page.goto('/profesor/pantalla-qr.html');
  await expect(page.getByRole('button', { name: 'Proyectar QR de Clase' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pantalla completa' })).toBeHidden();
});

test('staff who look at their password sign in on an iPhone, which corrects what it takes for words', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('personal', TELEFONO);
  await page.addInitScript(() =>
    addEventListener('focusout', ({ target: campo }) => {
      if (!(campo instanceof HTMLInputElement) || campo.type !== 'text') return;
      if (campo.autocorrect ?? campo.getAttribute('autocorrect') !== 'off') campo.value = campo.value.replace('i', 'í');
    }),
  );
  await page.goto('/index.html');
  await page.getByRole('button', { name: 'Mostrar u ocultar contraseña' }).click();
  await entrar(page, 'finanzas', escuela.clave);
  await page.waitForURL('**/admin/finanzas.html');
});

test('a guardian on an iPhone reads that notices come from the home screen', async ({ entrarComo }) => {
  const page = await entrarComo('tutor', TELEFONO);
  await page.addInitScript(() => {
    Reflect.deleteProperty(window, 'Notification');
    Object.assign(navigator, { standalone: false });
  });
  await page.goto('/tutor/preferences.html');
  await expect(page.getByText('En iPhone: Compartir, «Agregar a inicio», y ábrela desde ahí.')).toBeVisible();
});

test('on Windows 7, which mixes no colours, a section of the survey has a title', async ({ entrarComo }) => {
  const page = await entrarComo('alumno.encuesta');
  await page.route('**/*.css', (route) => {
    const css = readFileSync(outputFolder + new URL(route.request().url()).pathname, 'utf8');
    return route.fulfill({ contentType: 'text/css', body: css.replaceAll('color-mix(', 'unknown(') });
  });
  await page.goto('/alumnos/encuesta.html');
  const [letras, fondo] = await page.getByRole('heading', { name: 'Lo que te gusta' }).evaluate((titulo) => {
    const { backgroundColor } = getComputedStyle(titulo.parentElement ?? titulo);
    return [getComputedStyle(titulo).color, backgroundColor];
  });
  expect(letras).not.toBe(fondo);
});

test("in Windows' contrast themes, which leave out grounds, a teacher sees what is chosen", async ({ entrarComo }) => {
  const page = await entrarComo('docente', { forcedColors: 'active', reducedMotion: 'reduce' });
  await abrirClase(page);
  await activar(page);
  await marcar(page, 3, 'Falta');
  const papel = await page.locator('html').evaluate((html) => getComputedStyle(html).backgroundColor);
  for (const elegido of [
    fila(page, 3).getByRole('button', { name: 'Falta' }),
    page.getByRole('button', { name: 'Lista', exact: true }),
    page.getByRole('link', { name: 'Pase de lista' }),
  ])
    await expect(elegido).not.toHaveCSS('background-color', papel);
});
