import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { leccionDada } from '../../local-server/tienda/asistencia/asistencia';
import { alumnoEnClase } from './comun/aula';
import { abrirClase, abrirHerramienta, activar, listaParaSinRed, marcar, TELEFONO, tarjeta } from './comun/pase-lista';
import { expect, test } from './journey';

const seAbreAqui = (page: Page) => expect(page.getByText('Sesión activa (Modo offline)')).toBeVisible();

/** What the line does at 10:20, as the teacher opens her class. Gives the page on which she goes on. */
const APERTURAS: Record<string, (page: Page, escuela: ServidorLocal) => Promise<Page>> = {
  async 'without a signal'(page) {
    await page.context().setOffline(true);
    await activar(page);
    return page;
  },
  async 'while one answer failed'(page, escuela) {
    escuela.fallar({ metodo: 'POST', ruta: '/api/profesor-clases/activar', estado: 503 });
    await activar(page);
    return page;
  },
  async 'while its list failed once'(page, escuela) {
    const { Id_Horario_Clase } = alumnoEnClase(escuela).leccion; // the page stores the other classes' lists meanwhile
    for (const lista of ['smart-delta', 'lista'])
      escuela.fallar({ metodo: 'GET', ruta: `/api/profesor-asistencia/${lista}/${Id_Horario_Clase}`, estado: 503 });
    await page.reload();
    await seAbreAqui(page);
    return page;
  },
  async 'without a signal, on a page that ended before the first mark'(page) {
    await listaParaSinRed(page);
    await page.context().setOffline(true);
    await page.reload();
    await seAbreAqui(page);
    const otra = await page.context().newPage();
    await page.close();
    await otra.goto('/profesor/pase-lista.html');
    await tarjeta(otra, '10:20').click();
    await seAbreAqui(otra);
    return otra;
  },
};

/** What she does first in class, with a signal. */
const DESPUES: Record<string, (page: Page) => Promise<unknown>> = {
  'marks a student': (page) => marcar(page, 1, 'Falta'),
  async 'projects its code'(page) {
    await abrirHerramienta(page, 'Proyectar QR');
    await expect(page.locator('#qrcode-proyector-aula canvas')).toBeVisible();
    await page.keyboard.press('Escape');
  },
  async 'copies the marks of the hour before'(page) {
    await page.getByRole('button', { name: 'Copiar asistencias' }).click();
    await page.getByRole('button', { name: 'Sí, sincronizar asistencias' }).click();
    await expect(page.getByText('sincronizadas con éxito')).toBeVisible();
  },
};

for (const [apertura, despues] of [
  ['without a signal', 'copies the marks of the hour before'],
  ['while one answer failed', 'projects its code'],
  ['while its list failed once', 'marks a student'],
  ['without a signal, on a page that ended before the first mark', 'marks a student'],
] as const)
  test(`a class opened ${apertura} is open at school since then, when its teacher ${despues} at 10:44`, async ({
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    const suya = await entrarComo('docente', { ...TELEFONO, serviceWorkers: 'allow' });
    await abrirClase(suya);
    const page = (await APERTURAS[apertura]?.(suya, escuela)) ?? suya;
    await pasarMinutos(24);
    await page.context().setOffline(false);
    await DESPUES[despues]?.(page);
    await expect(page.getByText('Sesión de clase activa')).toBeVisible();
    const { tienda, leccion } = alumnoEnClase(escuela);
    const dada = () => leccionDada(tienda, leccion, escuela.reloj.hoy());
    await expect.poll(dada).toMatchObject({ hora_activacion: expect.stringMatching(/^10:20/), clase_cerrada: false });
    await page.reload();
    await expect(page.getByText('En curso · 10:20')).toBeVisible();
    expect(tienda.avisos.filter(({ Tipo }) => Tipo === 'DOCENTE_RETARDO')).toEqual([]);
  });
