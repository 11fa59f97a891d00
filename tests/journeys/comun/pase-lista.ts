import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../../local-server/arranque';
import { expect } from '../journey';
import { recibirHoja } from './hoja';

// Finds and does in the roll call what its teacher does, for the journeys.

export const TELEFONO = { viewport: { width: 360, height: 740 } };
export const API = '/api/profesor-asistencia';

/** Finds the card of the class that begins at this hour: the second of three at 10:20, when the journeys start. */
export const tarjeta = (page: Page, hora: string) => page.locator('.clase-card', { hasText: `${hora} -` });

/** Finds a student's row by list number. */
export const fila = (page: Page, numero: number) =>
  page.locator('.alumno-row', { has: page.locator('.key', { hasText: new RegExp(`^${numero}$`) }) });

/** Chooses from a student's own menu, by text or value. The menu is empty until somebody reaches for it. */
export async function elegirDelMenu(page: Page, numero: number, opcion: string): Promise<void> {
  const menu = fila(page, numero).getByRole('combobox');
  await menu.focus();
  await menu.selectOption(opcion);
}

export const marcar = (page: Page, numero: number, marca: string) =>
  fila(page, numero).getByRole('button', { name: marca, exact: true }).click();

/** Reads the figures of the class: present, absent, late, without a mark. */
export const cifras = (page: Page) => page.locator('#panel-clase .figure').allTextContents();

export const guardadas = ({ peticiones }: ServidorLocal) =>
  peticiones.filter(({ camino }) => camino === `${API}/registrar-masivo`);

export async function abrirClase(page: Page, hora = '10:20') {
  await page.goto('/profesor/pase-lista.html');
  await tarjeta(page, hora).click();
  await expect(page.locator('.alumno-row')).toHaveCount(28);
}

export async function activar(page: Page) {
  await page.getByRole('button', { name: 'Activar clase', exact: true }).click();
  await page.getByRole('button', { name: 'Comenzar pase de lista' }).click();
}

/** Opens one of the tools of the settings panel. */
export async function abrirHerramienta(page: Page, nombre: string) {
  await page.getByRole('button', { name: 'Ajustes y herramientas' }).click();
  await page.getByRole('button', { name: nombre, exact: true }).click();
}

/** Downloads the spreadsheet of the open class. */
export const descargarExcel = (page: Page) => recibirHoja(page, () => abrirHerramienta(page, 'Descargar Excel'));

/** Sets the device so that radar and NFC receiver wait for the teacher, and don't start with the class. */
export const receptoresAMano = (page: Page) =>
  page.addInitScript(() => {
    for (const receptor of ['ble_radar', 'nfc']) localStorage.setItem(`tesmor_config_${receptor}`, 'false');
  });

/** Waits until the page has all that it needs for working without a network. */
export async function listaParaSinRed(page: Page) {
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.reload();
  await page.waitForFunction(() => localStorage.getItem('tesmor_offline_package_ts'));
}
