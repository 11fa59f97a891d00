import { expect, type Page } from '@playwright/test';
import type { ServidorLocal } from '../../../local-server/arranque';
import type { Pregunta } from '../../../src/brivanta/comun/examen/preguntas';
import { moduloNumero } from '../../../src/brivanta/comun/modulos';
import type { Sesion } from '../persona';
import { contarHojas } from './papel';

/** Signs in to the online course through its start page. */
export async function entrarAlCurso(page: Page, { clave }: ServidorLocal, email: string) {
  await page.goto('/brivanta/');
  await page.getByLabel('Correo').fill(email);
  await page.getByLabel('Contraseña', { exact: true }).fill(clave);
  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await expect(page.locator('#lblHorasCompletadas')).toContainText('horas acreditadas');
}

/** Gives the browser state of somebody who has signed in to the course at this address. */
export function estadoDelCurso({ curso }: ServidorLocal, email: string, direccion: string): Sesion {
  const participante = curso.participantes.get(email);
  if (!participante) throw new Error(`The course has no account ${email}`);
  const { nombre, tipoAcceso, institucion } = participante;
  const localStorage = [
    { name: 'tesmor_curso_token', value: curso.abrir(participante) },
    { name: 'tesmor_curso_user', value: JSON.stringify({ email, nombre, tipoAcceso, institucion }) },
  ];
  return { cookies: [], origins: [{ origin: new URL(direccion).origin, localStorage }] };
}

/** Reads the exam that the browser keeps for this account. */
export const examenGuardado = (page: Page, modulo: number, email: string): Promise<Pregunta[]> =>
  page.evaluate(
    (clave) => JSON.parse(localStorage.getItem(clave) ?? '[]'),
    `tesmor_curso_examen_m${modulo}_activo::${email}`,
  );

/** Answers the first questions of the exam, the last of them wrong if asked. */
export async function responder(
  page: Page,
  modulo: number,
  email: string,
  { cuantas = 20, mal = 0 }: { cuantas?: number; mal?: number } = {},
) {
  await page.locator('[data-qid]').first().waitFor();
  const preguntas = await examenGuardado(page, modulo, email);
  for (const [lugar, { opciones }] of preguntas.slice(0, cuantas).entries()) {
    const buena = opciones.findIndex(({ correcta }) => correcta);
    const elegida = lugar < cuantas - mal ? buena : (buena + 1) % opciones.length;
    await page.locator(`[data-qid="${lugar}"][data-oid="${elegida}"]`).click();
  }
}

/** Presses something, answers the question that the browser then asks, and gives its text. */
export async function contestar(page: Page, pulsar: () => Promise<unknown>, acepta = true): Promise<string> {
  const aviso = page.waitForEvent('dialog');
  const pulsado = pulsar();
  const dialogo = await aviso;
  await (acepta ? dialogo.accept() : dialogo.dismiss());
  await pulsado;
  return dialogo.message();
}

/** Fills in the written part and the exam, and has it graded. */
export async function presentar(page: Page, modulo: number, email: string) {
  await page.getByRole('button', { name: 'Unidad 4', exact: true }).click();
  for (const id of moduloNumero(modulo).parteA.campos) {
    const campo = page.locator(`#${id}`);
    const clase = await campo.evaluate(({ tagName }) => tagName);
    if (clase === 'SELECT') await campo.selectOption({ index: 1 });
    else if (clase === 'INPUT') await campo.check();
    else await campo.fill('Lo acordado con el comité.');
  }
  await responder(page, modulo, email);
  await contestar(page, () => page.getByRole('button', { name: /^Calificar y acreditar/ }).click());
}

/** Prints as the page's button does. Gives how many sheets that takes, what can be read on them, and the file's name. */
export async function imprimir(page: Page, boton: string) {
  await page.evaluate(() => {
    window.print = () => document.body.setAttribute('data-imprime', document.title);
  });
  await page.getByRole('button', { name: boton }).click();
  await page.clock.runFor(400);
  await expect(page.locator('body[data-imprime]')).toBeAttached();
  const titulo = await page.locator('body').getAttribute('data-imprime');
  await page.emulateMedia({ media: 'print' });
  const texto = await page.locator('body').innerText();
  await page.emulateMedia({ media: null });
  const hojas = await contarHojas(page);
  await page.evaluate(() => document.body.removeAttribute('data-imprime'));
  return { hojas, texto, titulo };
}
