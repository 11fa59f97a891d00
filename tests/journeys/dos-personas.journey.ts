import type { Page, Request } from '@playwright/test';
import { estaDeBaja } from '../../local-server/acceso/cuentas';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Cuenta, Portal } from '../../local-server/modelo/tipos';
import { CLAVE } from '../../src/runtime/sesion/claves';
import { ponerEnTelefono } from './comun/apps';
import { PAGINAS, vigilarCalma } from './comun/paginas';
import { expect, test } from './journey';
import { cambiarDePersona, entrar, loQueGuarda } from './persona';

const MUESTRA: Record<Portal, string> = { personal: 'admin', profesor: 'docente', alumno: 'alumno', tutor: 'tutor' };
const PORTALES: Portal[] = ['tutor', 'alumno', 'profesor', 'personal'];
/** Sign-in forms of the portals: teachers use the staff's. */
const MODO: Record<Portal, string> = { personal: 'personal', profesor: 'personal', alumno: 'alumno', tutor: 'tutor' };

/** Finds a person of this portal other than the demo account's. */
function otraPersona({ escuelas }: ServidorLocal, portal: Portal): Cuenta {
  const { tienda } = escuelas.cuenta(MUESTRA[portal]);
  const ajena = tienda.cuentas.findLast(
    (una) =>
      una.portal === portal && una.activada && !una.pideCodigo && !estaDeBaja(una) && una.usuario !== MUESTRA[portal],
  );
  if (!ajena) throw new Error(`nobody else uses the portal ${portal}`);
  return ajena;
}

const entradaDe = (portal: Portal) => `/index.html?mode=${MODO[portal]}&logout=true&tenant=orvic318`;

async function llegar(page: Page, { portal, usuario }: Cuenta, contrasena: string) {
  await page.goto(entradaDe(portal));
  await entrar(page, usuario, contrasena);
  await page.waitForURL(({ pathname }) => pathname !== '/index.html');
}

async function salir(page: Page, inicio: string) {
  await page.goto(inicio);
  await page.getByTitle('Opciones de cuenta y sistema').click();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
  const pregunta = page.getByRole('button', { name: 'Confirmar' });
  const entrada = page.waitForURL(/logout=true/);
  await Promise.race([entrada, pregunta.click().catch(() => {})]);
  await entrada;
}

/** Finds the tokens in a text. */
const llavesEn = (texto: string) => [...new Set(texto.match(/[\w-]+\.[\w-]{20,}\.[\w-]{20,}/g))];

/** Gives the stored key under which a text stands. */
const claveDonde = (guardado: string, dato: string) =>
  guardado
    .slice(0, guardado.indexOf(dato))
    .split(/(?<!\\)"/)
    .at(-3);

interface Sucesion {
  page: Page;
  escuela: ServidorLocal;
  enTelefono: boolean;
  primera: Portal;
  /** Portals of those who come after, one by one. */
  siguientes: Portal[];
  /** Pages that the first one opens. */
  rutas: string[];
}

/**
 * Signs a person in, opens pages and signs her out: then the device keeps nothing of hers that a page could hand on, and
 * names no student. Others sign in after her, and none of their requests is made in her name.
 */
async function sucederse({ page, escuela, enTelefono, primera, siguientes, rutas }: Sucesion) {
  const telefono = enTelefono ? await ponerEnTelefono(page) : undefined;
  const guardado = async () =>
    (await loQueGuarda(page)) + JSON.stringify([await telefono?.preferencias(), await page.context().cookies()]);
  const enCalma = vigilarCalma(page);
  // On a busy machine, the tour of a first visit would come up and cover the menu.
  await page.addInitScript(
    (claves) => {
      for (const clave of claves) localStorage.setItem(clave, 'true');
    },
    [CLAVE.recorridoAlumno, CLAVE.recorridoTutor],
  );

  const { cuenta: una, tienda } = escuela.escuelas.cuenta(MUESTRA[primera]);
  await llegar(page, una, escuela.clave);
  const inicio = page.url();
  await enCalma();
  for (const ruta of rutas) {
    await page.goto(ruta);
    await enCalma();
  }
  const llaves = llavesEn(await guardado());
  expect(llaves).not.toEqual([]);
  const datos = Object.values(una.persona).filter((dato) => typeof dato === 'string' && dato.length > 7);
  const alumnos = [...tienda.alumnos.values()].map(({ Nombre_Completo }) => Nombre_Completo);
  await salir(page, inicio);
  const queda = await guardado();
  const quedan = [...llaves, ...datos, ...alumnos].filter((dato) => queda.includes(dato));
  expect([...new Set(quedan.map((dato) => claveDonde(queda, dato)))]).toEqual([]);

  for (const siguiente of siguientes) {
    const peticiones: Request[] = [];
    const anotar = (peticion: Request) => peticion.url().includes('/api/') && peticiones.push(peticion);
    page.on('request', anotar);
    await llegar(page, otraPersona(escuela, siguiente), escuela.clave);
    const suInicio = page.url();
    await enCalma();
    page.off('request', anotar);
    const enviado = await Promise.all(
      peticiones.map(async (una) => [una.url(), await una.allHeaders(), una.postData()]),
    );
    const usadas = llavesEn(JSON.stringify(enviado) + (await guardado()));
    expect(usadas).not.toEqual([]);
    expect(usadas.filter((llave) => llaves.includes(llave))).toEqual([]);
    if (siguiente !== siguientes.at(-1)) await salir(page, suInicio);
  }
}

/** Pages that one journey opens: so many take a busy machine half a minute. */
const DE_UNA_VEZ = 20;

for (const enTelefono of [false, true]) {
  const usan = PORTALES.filter((portal) => !enTelefono || portal !== 'personal'); // staff work at a desk
  for (const primera of usan)
    test.describe(`on the same ${enTelefono ? 'phone' : 'browser'}, ${primera}`, () => {
      test.slow();

      test('leaves nothing to whoever comes from another portal', async ({ page, escuela }) => {
        const siguientes = usan.filter((portal) => portal !== primera);
        await sucederse({ page, escuela, enTelefono, primera, siguientes, rutas: [] });
      });

      const suyas = PAGINAS.flatMap(({ ruta, cuenta }) => (cuenta === MUESTRA[primera] ? ruta : []));
      for (let desde = 0; desde < suyas.length; desde += DE_UNA_VEZ) {
        const rutas = suyas.slice(desde, desde + DE_UNA_VEZ);
        test(`leaves nothing to the next one on ${rutas[0]} and after`, async ({ page, escuela }) =>
          sucederse({ page, escuela, enTelefono, primera, siguientes: [primera], rutas }));
      }
    });
}

for (const [portal, ruta, pregunta] of [
  ['personal', '/admin/ciclos-escolares.html', 'Cuántos alumnos hay inscritos'],
  ['profesor', '/profesor/calendario.html', 'Generar rúbrica de maqueta'],
] as const)
  test(`what ${portal} asked an assistant is not there for the next one`, async ({ page, escuela }) => {
    const burbujas = page.getByRole('log', { name: 'Conversación' }).locator('.burbuja');
    const abrirAsistente = async (cuenta: Cuenta) => {
      await llegar(page, cuenta, escuela.clave);
      await page.goto(ruta);
      await page.getByRole('button', { name: 'Abrir asistente de IA' }).click();
      await expect(burbujas).toHaveCount(1);
    };
    await abrirAsistente(escuela.escuelas.cuenta(MUESTRA[portal]).cuenta);
    await page.getByLabel('Pregunta', { exact: true }).fill(pregunta);
    await page.keyboard.press('Enter');
    await expect(burbujas).toHaveCount(3);
    await page.keyboard.press('Escape');
    await salir(page, ruta);

    const peticiones: (string | null)[] = [];
    page.on('request', (una) => peticiones.push(una.postData()));
    await abrirAsistente(otraPersona(escuela, portal));
    await page.getByLabel('Pregunta', { exact: true }).fill('¿Qué puedes hacer?');
    await page.keyboard.press('Enter');
    await expect(burbujas).toHaveCount(3);
    expect(peticiones.filter((enviado) => enviado?.includes(pregunta))).toEqual([]);
  });

const ESCRITO = 'Cita con la psicóloga';

for (const [portal, ruta, campo] of [
  ['alumno', '/alumnos/justificaciones.html', '#detalle'],
  ['alumno', '/alumnos/salud-bienestar.html#seccion-pilares', '#sb-input-weight'],
  ['tutor', '/tutor/mensajes.html', '#modal-textarea-mensaje'],
  ['profesor', '/profesor/bitacora.html', '#registro-descripcion'],
  ['personal', '/admin/justificaciones.html', '#alta-motivo'],
] as const)
  test(`what ${portal} has typed on ${ruta} is there on the way back, and not for the next one`, async ({
    entrarComo,
    escuela,
  }) => {
    const page = await entrarComo(MUESTRA[portal]);
    await page.goto(ruta);
    const lugar = page.locator(campo);
    const vacio = await lugar.inputValue();
    const escrito = vacio ? '48' : ESCRITO;
    await lugar.evaluate((una: HTMLInputElement, valor) => {
      una.value = valor;
    }, escrito);
    await page.goto('/privacidad.html');
    await page.goBack();
    await expect(lugar).toHaveValue(escrito);

    await page.goto('/privacidad.html');
    await cambiarDePersona(page, escuela, otraPersona(escuela, portal).usuario);
    await page.goBack();
    await page.waitForLoadState('networkidle');
    await expect(page).toHaveURL(ruta.replace(/#.*/, ''));
    await expect(lugar).toHaveValue(vacio);
  });
