import type { Locator, Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { retener } from './comun/retener';
import { teclearDia } from './comun/teclas';
import { expect, test } from './journey';

// What the office types is what gets saved: key by key, going on with Tab, Enter or a click before the answer is there.

function alumnoDe({ escuelas }: ServidorLocal) {
  const { cuenta } = escuelas.cuenta('alumno');
  if (cuenta.portal !== 'alumno') throw new Error('no such student');
  return cuenta.persona;
}

const BUSQUEDAS = /\/api\/alumnos(\/buscar)?\?/;

/** Types over what stands in a field, as people do who have clicked it. */
async function teclear(lugar: Locator, texto: string) {
  await lugar.click();
  await lugar.press('Control+A');
  await lugar.pressSequentially(texto);
}

interface Formulario {
  pagina: string;
  abrir: string;
  caja: string;
  /** Field that comes after the search, and what is typed there. */
  sigue: string;
  dice: string;
  /** Fills in what else is asked for, and saves. */
  guardar: (ficha: Locator, page: Page) => Promise<void>;
}

const FORMULARIOS: Formulario[] = [
  {
    pagina: '/admin/justificaciones.html',
    abrir: 'Nueva justificación',
    caja: 'Número de Control',
    sigue: 'Motivo',
    dice: 'Consulta médica el lunes',
    async guardar(ficha) {
      await teclearDia(ficha.getByLabel('Fecha Inicio'), '2026-10-12');
      await teclearDia(ficha.getByLabel('Fecha Fin'), '2026-10-12');
      await ficha.getByLabel('Tipo').selectOption('Médica');
      await ficha.getByRole('button', { name: 'Guardar' }).click();
    },
  },
  {
    pagina: '/admin/servicio-social.html',
    abrir: 'Inscribir en servicio',
    caja: 'Nombre o matrícula',
    sigue: 'Dependencia receptora',
    dice: 'Presidencia Municipal',
    guardar: (ficha) => ficha.getByRole('button', { name: 'Registrar alumno' }).click(),
  },
  {
    pagina: '/admin/cobranza/cargos.html',
    abrir: 'Cargo retroactivo',
    caja: 'Alumno *',
    sigue: 'Monto',
    dice: '1250.50',
    async guardar(ficha, page) {
      await ficha.getByLabel('Concepto *').selectOption({ index: 1 });
      await ficha.getByLabel('Ciclo escolar *').selectOption({ index: 1 });
      await ficha.getByRole('button', { name: 'Registrar cargo' }).click();
      await page.getByRole('button', { name: 'Sí, registrar' }).click();
    },
  },
  {
    pagina: '/admin/tutores.html',
    abrir: 'Nuevo tutor',
    caja: 'Buscar alumno *',
    sigue: 'Nombre *',
    dice: 'Rosa María',
    async guardar(ficha) {
      await ficha.getByLabel('Apellido paterno *').fill('Ávila');
      await ficha.getByLabel('Correo electrónico').fill('rosa@orvic318.test');
      await ficha.getByLabel('Teléfono *').fill('55 1234 5678');
      await ficha.getByRole('button', { name: 'Guardar' }).click();
    },
  },
];

for (const { pagina, abrir, caja, sigue, dice, guardar } of FORMULARIOS)
  test(`${pagina}: who types a whole number and goes on has chosen, and is not disturbed`, async ({
    entrarComo,
    escuela,
  }) => {
    const { Nro_de_Control, Nombre_Completo, Id_Alumnado } = alumnoDe(escuela);
    const page = await entrarComo('admin');
    await page.goto(pagina);
    await page.getByRole('button', { name: abrir }).first().click();
    const ficha = page.getByRole('dialog');
    const buscador = ficha.getByLabel(caja);
    const siguiente = ficha.getByLabel(sigue).first();
    const vincular = ficha.getByRole('button', { name: 'Vincular alumno' });
    if (await vincular.isVisible()) await vincular.click();

    const contestar = await retener(page, BUSQUEDAS);
    await teclear(buscador, Nro_de_Control);
    await buscador.press('Enter');
    await teclear(siguiente, dice.slice(0, 5));
    await contestar();
    await page.keyboard.type(dice.slice(5));
    await expect(siguiente).toHaveValue(dice);

    const contestarTarde = await retener(page, BUSQUEDAS);
    await teclear(buscador, Nro_de_Control);
    await buscador.press('Tab');
    const guardando = guardar(ficha, page);
    await expect(ficha.getByRole('button', { name: 'Buscando...' })).toBeVisible();
    await contestarTarde();
    await guardando;
    const guardado = () =>
      escuela.peticiones.find(({ metodo, camino }) => metodo === 'POST' && !camino.includes('/chat'))?.cuerpo;
    await expect
      .poll(() => JSON.stringify(guardado() ?? ''))
      .toMatch(new RegExp(`\\b(${Nro_de_Control}|${Id_Alumnado})\\b`));
    await expect(ficha.getByRole('button', { name: Nombre_Completo })).toBeHidden();
  });

test("who is refused reads why, also under a field at the panel's edge", async ({ entrarComo }) => {
  const page = await entrarComo('control', { viewport: { width: 1366, height: 650 } });
  await page.goto('/admin/tutores.html');
  await page.getByRole('button', { name: 'Nuevo tutor' }).click();
  for (const escrito of ['Rosa', 'Cruz', '', '', '']) {
    await page.keyboard.type(escrito);
    await page.keyboard.press('Tab');
  }
  await page.keyboard.type('55 1234 567');
  await page.getByRole('button', { name: 'Guardar' }).click();
  await expect(page.getByRole('dialog').getByLabel('Teléfono *')).toBeFocused();
  await expect(page.getByText('El telefono debe tener al menos 10 digitos')).toBeInViewport({ ratio: 1 });
});

test('whom nobody can tell apart is asked for with the list at hand, in every form', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  for (const { pagina, abrir, caja, guardar } of FORMULARIOS.slice(0, 2)) {
    await page.goto(pagina);
    await page.getByRole('button', { name: abrir }).first().click();
    const ficha = page.getByRole('dialog');
    const hallada = ficha.getByRole('button', { name: /García/i }).first();
    await teclear(ficha.getByLabel(caja), 'García');
    await expect(hallada).toBeVisible();
    await page.keyboard.press('Tab');
    await expect(hallada).toBeHidden();
    await expect(ficha.locator('input:focus')).toBeVisible();
    await guardar(ficha, page);
    await expect(ficha).toContainText(/Elige a(l alumno| quién)/);
    await expect(hallada).toBeVisible();
  }
});

test('a time that is clicked and typed replaces the one there, also what was refused, and where its clock moves the field', async ({
  entrarComo,
}) => {
  const page = await entrarComo('admin');
  for (const [pagina, abrir, ...campos] of [
    ['/admin/horarios-clases.html', 'Programar clase', 'Hora Inicio *', 'Hora Fin *'],
    ['/admin/horarios-plantel.html', 'Agregar horario', 'Hora entrada *', 'Hora salida *'],
  ] as const) {
    await page.goto(pagina);
    await page.getByRole('button', { name: abrir }).click();
    for (const nombre of campos)
      for (const [escrito, hora, yaEsta] of [
        ['25:10', '25:10', false],
        ['730', '07:30', false],
        ['1415', '14:15', true],
      ] as const) {
        const lugar = page.getByRole('dialog').getByLabel(nombre);
        await lugar.evaluate((uno) => uno.scrollIntoView({ block: 'end' }));
        if (yaEsta) await lugar.focus();
        const { x = 0, y = 0, height = 0 } = (await lugar.boundingBox()) ?? {};
        await page.mouse.click(x + 20, y + height - 4);
        await page.keyboard.type(escrito);
        await page.keyboard.press('Tab');
        await expect(lugar).toHaveValue(hora);
      }
  }
});

test('what is typed into the clock below a time counts, however soon the form is sent', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  for (const [pagina, abrir, nombre, enviar] of [
    ['/admin/horarios-clases.html', 'Programar clase', 'Hora Fin *', 'Validar Horario'],
    ['/admin/horarios-plantel.html', 'Agregar horario', 'Tolerancia (opcional)', 'Guardar'],
  ] as const) {
    await page.goto(pagina);
    await page.getByRole('button', { name: abrir }).click();
    const editor = page.getByRole('dialog');
    const lugar = editor.getByLabel(nombre);
    await lugar.click();
    const reloj = lugar.locator('..');
    for (const [parte, escrito, hora] of [
      ['Hora', '10', '10:00'],
      ['Minuto', '25', '10:25'],
      ['Minuto', '5', '10:05'],
      ['Hora', '1130', '11:05'],
    ] as const) {
      await lugar.click();
      await teclear(reloj.getByLabel(parte, { exact: true }), escrito);
      expect(await page.getByText('La hora de inicio debe ser menor').count()).toBe(0); // "1" was no hour yet
      await editor.getByRole('button', { name: enviar }).click();
      await expect(lugar).toHaveValue(hora);
    }
  }
});

test('a day is typed or pasted as people write it, and what is none is said', async ({ entrarComo }) => {
  const page = await entrarComo('control');
  await page.goto('/admin/gestionar-asistencia.html');
  await page.locator('#filtros').getByLabel('Grado').selectOption({ index: 1 });
  const fecha = page.getByLabel('Fecha', { exact: true });
  for (const [escrito, tecla, dia] of [
    ['12/10/2026', 'Tab', '2026-10-12'],
    ['9-10-2026', 'Enter', '2026-10-09'],
    ['2026-10-08', 'Enter', '2026-10-08'],
  ] as const) {
    const pedida = page.waitForRequest((pedido) => pedido.url().includes(dia));
    await fecha.focus();
    await page.keyboard.type(escrito);
    await page.keyboard.press(tecla);
    await pedida;
    await expect(fecha).toHaveValue(dia);
  }
  await page.keyboard.type('31/02/2026');
  await page.getByRole('heading', { level: 1 }).click();
  await expect(page.getByText('“31/02/2026” no es una fecha. Escríbela como 13/10/2026.')).toBeVisible();
  await expect(fecha).toHaveValue('2026-10-08');

  await fecha.click();
  await page.keyboard.type('31/02/2026');
  await page.keyboard.press('Enter');
  const pegada = page.waitForRequest((pedido) => pedido.url().includes('2026-10-07'));
  await fecha.click();
  await page.keyboard.insertText(' 07/10/2026 ');
  await page.getByRole('heading', { level: 1 }).click();
  await pegada;
  await expect(fecha).toHaveValue('2026-10-07');
});
