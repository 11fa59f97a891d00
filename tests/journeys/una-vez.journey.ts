import type { Locator, Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { documentosDe } from '../../local-server/tienda/conocimiento';
import type { Tienda } from '../../local-server/tienda/tienda';
import { expect, test } from './journey';

interface Alta {
  ruta: string;
  /** Fills the form, and gives where it stands. */
  llenar: (page: Page) => Promise<Locator>;
  guardar?: string;
  /** Said once it is saved. */
  hecho: string | RegExp;
  /** Those that the school has by now. */
  hechos: (tienda: Tienda) => unknown[];
}

const ALTAS: Record<string, Alta> = {
  'a school cycle': {
    ruta: '/admin/ciclos-escolares.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Nuevo ciclo' }).click();
      const ficha = page.getByRole('dialog', { name: 'Nuevo ciclo escolar' });
      await ficha.getByLabel('Nombre del Ciclo *').fill('Verano 2027');
      await ficha.getByLabel('Fecha Inicio *').fill('2027-07-12');
      await ficha.getByLabel('Fecha Fin *').fill('2027-08-06');
      return ficha;
    },
    hecho: 'El ciclo Verano 2027 ha sido creado correctamente',
    hechos: ({ ciclos }) => ciclos.filter(({ Nombre_Ciclo }) => Nombre_Ciclo === 'Verano 2027'),
  },
  'a calendar event': {
    ruta: '/admin/calendario-escolar.html',
    async llenar(page) {
      await page.locator('#calendario [data-date="2026-10-19"]').click();
      const ficha = page.getByRole('dialog', { name: 'Nuevo evento' });
      await ficha.getByLabel('Título del evento').fill('Simulacro');
      await ficha.getByLabel('Tipo de evento *').selectOption({ index: 1 });
      return ficha;
    },
    hecho: /^Evento/,
    hechos: ({ eventosCalendario }) => eventosCalendario.filter(({ Titulo }) => Titulo === 'Simulacro'),
  },
  'a kind of evaluation period': {
    ruta: '/admin/gestion-academica.html',
    async llenar(page) {
      await page.getByRole('tab', { name: 'Tipos de Período' }).click();
      await page.getByRole('button', { name: 'Nuevo tipo' }).click();
      const ficha = page.getByRole('dialog', { name: 'Nuevo tipo de período' });
      await ficha.getByLabel('Nombre *').fill('Bimestre');
      await ficha.getByLabel('Cantidad por Ciclo *').fill('5');
      return ficha;
    },
    hecho: /^Tipo de período/,
    hechos: ({ tiposPeriodo }) => [...tiposPeriodo.values()].filter(({ Nombre }) => Nombre === 'Bimestre'),
  },
  'a justification': {
    ruta: '/admin/justificaciones.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Nueva justificación' }).click();
      const ficha = page.getByRole('dialog', { name: 'Nueva justificación' });
      await ficha.getByLabel('Número de Control').fill('Ana Sofía');
      await page.locator('#alta-hallados button').first().click();
      await ficha.getByLabel('Fecha Inicio').fill('2026-10-12');
      await ficha.getByLabel('Fecha Fin').fill('2026-10-12');
      await ficha.getByLabel('Tipo de Justificación').selectOption({ index: 1 });
      await ficha.getByLabel('Motivo').fill('Cita con el dentista');
      return ficha;
    },
    hecho: 'Justificación registrada',
    hechos: ({ justificaciones }) => justificaciones.filter(({ Motivo }) => Motivo === 'Cita con el dentista'),
  },
  'a document for the assistant': {
    ruta: '/admin/configuracion-sistema.html?tab=ia',
    async llenar(page) {
      const name = 'uniforme.txt';
      const buffer = Buffer.from('Las agujetas del uniforme son moradas.');
      await page.getByLabel('Documento *').setInputFiles({ name, buffer, mimeType: 'text/plain' });
      return page.locator('#subir-documento');
    },
    guardar: 'Indexar para el chat',
    hecho: '¡Documento Indexado!',
    hechos: (tienda) => documentosDe(tienda).filter(({ titulo }) => titulo === 'Uniforme'),
  },
};

/** Loses the answer to what is made next, and the line with it. */
function perderLaLinea(escuela: ServidorLocal): void {
  let seFue = false;
  escuela.estorbar(({ metodo }) => {
    if (seFue) return { perder: 'peticion' };
    seFue = metodo === 'POST';
    return seFue ? { perder: 'respuesta' } : undefined;
  });
}

for (const [que, { ruta, llenar, guardar = 'Guardar', hecho, hechos }] of Object.entries(ALTAS))
  test(`${que} is made once, though its answer gets lost and the line with it`, async ({ entrarComo, escuela }) => {
    const { tienda } = escuela.escuelas.cuenta('admin');
    const page = await entrarComo('admin');
    await page.goto(ruta);
    const formulario = await llenar(page);
    const boton = formulario.getByRole('button', { name: guardar });
    perderLaLinea(escuela);
    await boton.click();
    await expect(formulario.getByRole('alert')).toContainText(/conexión|servidor/);
    expect(hechos(tienda)).toHaveLength(1);
    escuela.estorbar(() => undefined);
    await boton.click();
    await expect(page.locator('.tesmor-toast', { hasText: hecho })).toBeVisible();
    expect(hechos(tienda)).toHaveLength(1);
  });

test('a group whose code is corrected after a lost answer is made under the new one', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const page = await entrarComo('admin');
  await page.goto('/admin/gestion-academica.html');
  await page.getByRole('tab', { name: 'Grupos' }).click();
  await page.getByRole('button', { name: 'Nuevo grupo' }).click();
  const ficha = page.getByRole('dialog', { name: 'Nuevo grupo' });
  await ficha.getByLabel('ID del grupo *').fill('X1');
  await ficha.getByLabel('Nombre del Grupo *').fill('Robótica');
  perderLaLinea(escuela);
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  await expect(ficha.getByRole('alert')).toContainText(/conexión|servidor/);
  escuela.estorbar(() => undefined);
  await ficha.getByLabel('ID del grupo *').fill('X2');
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  await expect(ficha).toBeHidden();
  expect([...tienda.grupos.keys()].map((codigo) => codigo.trim())).toContain('X2');
});
